import { clsx } from "clsx";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { explainFailure } from "@/core/backend/explainFailure";
import { bubbleStyle } from "@/core/chat/bubbleStyle";
import type { IntentCardProps } from "@/core/intents/IntentCard";
import { firstText } from "@/core/intents/intentResult";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { switchToTask } from "../launch/launchTask";
import { isTaskType, type TaskType } from "../tasks/chatTask";
import { appearanceOf } from "../tasks/taskBarAppearance";
import { postGuidance } from "./api";
import { saidIn, UnsupportedTask, useTaskOffer } from "./taskOffer";
import { TASK_GUIDANCE_TEXTS, texts } from "./texts";

const TASK_CARD_META: Record<TaskType, { label: Text; gradient: string }> = {
  livestream: { label: { en: "Go Live", zh: "开直播" }, gradient: "#f43f5e, #ec4899" },
  video: { label: { en: "Make Video", zh: "拍视频" }, gradient: "#8b5cf6, #6366f1" },
  microfilm: { label: { en: "Make Microfilm", zh: "拍微电影" }, gradient: "#d946ef, #6366f1" },
  moments: { label: { en: "Post Moment", zh: "发时光" }, gradient: "#22c55e, #16a34a" },
  live: { label: { en: "Go Live", zh: "开直播" }, gradient: "#ef4444, #f97316" },
  blog: { label: { en: "Write Blog", zh: "写博客" }, gradient: "#a78bfa, #8b5cf6" },
  product: { label: { en: "List Product", zh: "发新品" }, gradient: "#f59e0b, #d97706" },
  news: { label: { en: "Submit News", zh: "投稿新闻" }, gradient: "#3b82f6, #2563eb" },
  image: { label: { en: "Image Task", zh: "画图任务" }, gradient: "#06b6d4, #8b5cf6" },
  ppt: { label: { en: "PPT Task", zh: "PPT 任务" }, gradient: "#f97316, #ef4444" },
};

/** One button that starts the task of its type. */
export default function TaskCardBubble(props: IntentCardProps) {
  const { result, conversationId } = props;
  const t = useText();
  const { tasks, answer, openType, draftedType, launch } = useTaskOffer(props);
  const [busy, run] = useExclusive();

  const type = firstText(result, "task_type") ?? firstText(result.result, "task_type");
  if (!isTaskType(type)) return <UnsupportedTask />;
  const { label, gradient } = TASK_CARD_META[type];
  const Icon = appearanceOf(type).icon;
  const inTask = draftedType && (draftedType === type ? texts.alreadyIn : texts.inProgress);

  const enter = async () => {
    try {
      // What is being made goes on beside it.
      const isEntered = (await launch(type, openType ? switchToTask : undefined)) === type;
      // A video's greeting takes up the topic, for which its guidance would ask again.
      const isGreeted = type === "video" && Boolean(saidIn(result).topic);
      if (isEntered && !isGreeted && conversationId)
        await postGuidance(conversationId, t(TASK_GUIDANCE_TEXTS[type]));
    } catch (error) {
      toast.error(explainFailure(error));
    }
  };

  return (
    <button
      type="button"
      disabled={busy || draftedType !== null || answer !== undefined || tasks.loading}
      onClick={() => run(enter)}
      className={clsx(
        bubbleStyle(false),
        "flex w-64 items-center gap-3 p-3 text-left transition enabled:hover:brightness-110 disabled:opacity-60",
      )}
    >
      <span
        aria-hidden
        className="flex size-12 shrink-0 items-center justify-center rounded-control text-white"
        style={{ backgroundImage: `linear-gradient(135deg, ${gradient})` }}
      >
        <Icon />
      </span>
      <span className="min-w-0">
        <span className="block font-semibold">
          {type === "livestream" ? "🎙️" : "🎬"} {t(label)}
        </span>
        <span className="block text-muted text-sm">
          {t(inTask || (answer && texts[answer]) || texts.tapToStart)}
        </span>
      </span>
    </button>
  );
}
