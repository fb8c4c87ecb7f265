import { CircleAlert, Video } from "lucide-react";
import { useState } from "react";
import * as z from "zod/mini";
import { IntentCard, type IntentCardProps, IntentText } from "@/core/intents/IntentCard";
import { paramsOf } from "@/core/intents/intentResult";
import { useLanguage } from "@/core/language/LanguageProvider";
import { langCodeOf, readsChinese } from "@/core/language/text";
import { copyText } from "@/platform/clipboard";
import { openExternalLink } from "@/platform/openExternalLink";
import { firstCharacters } from "@/platform/text/firstCharacters";
import { PublishSheets } from "@/publishing/delivery/PublishSheets";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { Progress } from "@/ui/content/Progress";
import { Skeleton } from "@/ui/frame/Skeleton";
import { Spinner } from "@/ui/frame/Spinner";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { useGenerationClock } from "../predictions/progress";
import { type ClipWish, useMediaAction } from "./useMediaAction";

const wishSchema = z.object({
  prompt: z.catch(z.string().check(z.trim()), ""),
  aspect_ratio: z.catch(z.string(), "9:16"),
  duration: z.catch(z.number(), 5),
});

function Running() {
  const { percent, elapsed, secondsLeft } = useGenerationClock();
  return (
    <>
      <p className="flex items-center gap-2 text-sm">
        <Spinner size="sm" />
        正在生成视频，约需 30–90 秒…
      </p>
      <Progress label="正在生成视频" value={percent} />
      <p className="-mt-1 flex justify-between gap-2 text-muted text-xs tabular-nums">
        <span>{Math.floor(percent)}%</span>
        <span>
          已用 {elapsed}s · 预计剩余 {secondsLeft}s
        </span>
      </p>
      <div className="space-y-0.5 rounded-control bg-fill p-2.5 text-muted text-xs">
        <p className="font-medium text-fg">💡 你可以：</p>
        <p>· 继续聊天，生成完成后会自动出现在这里</p>
        <p>· 切到其他页面也不会中断</p>
        <p>· 完成后可下载、转发或一键发布到社交平台</p>
      </div>
    </>
  );
}

interface DoneProps extends Pick<IntentCardProps, "onResult" | "onUserText"> {
  videoUrl: string;
  wish: ClipWish;
}

function Done({ videoUrl, wish, onResult, onUserText = onResult }: DoneProps) {
  const { lang } = useLanguage();
  const [publishing, setPublishing] = useState(false);
  const actions = {
    "⬇️ 下载": () => openExternalLink(videoUrl),
    "🔗 复制链接": async () => (await copyText(videoUrl)) && onResult("📋 视频链接已复制到剪贴板"),
    "🚀 发布到社交平台": () => setPublishing(true),
    // My AI takes it up as the user's next wish, so the clip gets a card of its own.
    "🎬 再来一个": () =>
      onUserText(`再做一个 ${wish.duration} 秒 ${wish.aspect_ratio} 的视频：${wish.prompt}`),
  };
  return (
    <>
      {/* biome-ignore lint/a11y/useMediaCaption: a generated clip has no captions */}
      <video
        src={videoUrl}
        controls
        playsInline
        preload="metadata"
        className="h-44 w-full rounded-control bg-black"
      />
      <p className="-mb-1 text-muted text-xs">下一步：</p>
      <div className="flex flex-wrap gap-2 *:flex-auto">
        {Object.entries(actions).map(([label, act]) => (
          <Button key={label} size="sm" variant="outline" onClick={act}>
            {label}
          </Button>
        ))}
      </div>
      <PublishSheets
        open={publishing}
        onClose={() => setPublishing(false)}
        video={{
          videoUrl,
          thumbnailUrl: null,
          title: firstCharacters(wish.prompt, LONGEST.posts.title),
          description: null,
          intent: null,
          source: "myai_oneclick",
          draftData: undefined,
          language: langCodeOf(readsChinese("zhOnly", lang)),
        }}
      />
    </>
  );
}

function Generation({ wish, ...card }: IntentCardProps & { wish: ClipWish }) {
  const { state, retry } = useMediaAction(card, wish);
  return (
    <IntentCard>
      <p className="flex items-center gap-2 font-medium text-sm">
        <Video aria-hidden className="size-4 text-accent" />
        生成短视频 · {wish.aspect_ratio} · {wish.duration}s
      </p>
      <div className="rounded-control bg-fill px-2.5 py-2 text-muted text-sm">
        <p className="line-clamp-2">{wish.prompt}</p>
      </div>
      {state.status === "looking" && <Skeleton className="h-72" />}
      {state.status === "running" && <Running />}
      {state.status === "done" && <Done {...card} videoUrl={state.videoUrl} wish={wish} />}
      {state.status === "error" && (
        <Alert
          variant="destructive"
          action={
            <Button size="sm" variant="outline" onClick={retry}>
              重试
            </Button>
          }
        >
          {state.reason}
        </Alert>
      )}
    </IntentCard>
  );
}

/** Makes one short video from a prompt, inside the chat and without a task. */
export default function MediaActionBubble(card: IntentCardProps) {
  const wish = wishSchema.parse(paramsOf(card.result));
  if (wish.prompt) return <Generation {...card} wish={wish} />;
  return (
    <IntentText>
      <CircleAlert aria-hidden className="mr-1.5 inline size-4 align-[-0.15em] text-warning" />
      请告诉我你想生成什么样的视频内容（例如:「一个美女在使用面膜，柔光特写」）。
    </IntentText>
  );
}
