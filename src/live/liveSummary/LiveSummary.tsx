/*
 * Shows a host the figures of an ended broadcast and offers what may follow: the wallet, a
 * highlights video, the list of rooms, or sharing. The figures are read from the row passed in,
 * without a request of their own. Sharing reports its result by toast, while the video is launched
 * through a mutation that opens the chat once the task has been handed over.
 */
import { clsx } from "clsx";
import { Radio, Share2, Sparkles, Wallet } from "lucide-react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure } from "@/core/backend/explainFailure";
import { findOrCreateMyAIChat } from "@/core/chat/myAIChat";
import { chatPath } from "@/core/chat/paths";
import { formatQuon } from "@/core/format/quon";
import { LIVE_LIST_PATH, type LiveRoomRecord, liveRoomPath, UNTITLED } from "@/core/live/liveRoom";
import { WEB_APP_ORIGIN } from "@/core/settings";
import { copyText } from "@/platform/clipboard";
import { shareBySystem } from "@/platform/systemShare";
import { DEFAULT_TASK_STEPS } from "@/studio/tasks/chatTask";
import { launchForChat } from "@/studio/tasks/pendingLaunch";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Card } from "@/ui/content/Card";
import { useNavigate } from "@/ui/frame/useNavigate";
import { formatLiveDuration, secondsOnAir } from "./duration";
import { LiveNotice } from "./LiveNotice";

/** Empty if the host gave none: the one that stands in for it says that the room is on air. */
const titleOf = ({ title }: LiveRoomRecord) => (title === UNTITLED ? "" : title);

/**
 * Tries the system's own sharing first. Any result but "shared" goes on to copying the link, and
 * only then does a toast tell how it went.
 */
async function share(room: LiveRoomRecord) {
  // Built on the configured origin, so the link does not depend on the address at which the app
  // itself is running.
  const url = WEB_APP_ORIGIN + liveRoomPath(room.id);
  // A room without a title of its own is shared as "我的直播".
  const title = `${titleOf(room) || "我的直播"} — 在 Zumi 看精彩回放`;
  if ((await shareBySystem({ title, url })) === "shared") return;
  if (await copyText(url)) toast.success("链接已复制");
  else toast.error("分享失败");
}

/** Starts a video task about the broadcast in the host's My AI chat, and gives that chat's id. */
async function launchHighlights(room: LiveRoomRecord) {
  // Also the signed-in user's id, because LiveRoom shows the summary only when the two are equal.
  const userId = room.host_user_id;
  // Comes first because the launch needs the chat's id. If it fails, nothing is launched and
  // onError below tells the host.
  const chatId = await findOrCreateMyAIChat(userId);
  // The draft describes the broadcast to the task: where it came from, its recording and its
  // length. Its title is null for an untitled room, so the placeholder does not get into the
  // draft.
  await launchForChat(
    { userId, chatId },
    {
      task_type: "video",
      total_steps: DEFAULT_TASK_STEPS.video,
      draft_data: {
        source: "livestream_highlight",
        source_livestream_id: room.id,
        source_recording_url: room.recording_url,
        source_title: titleOf(room) || null,
        source_duration_sec: secondsOnAir(room),
      },
    },
  );
  return chatId;
}

/** What the host sees of a room that has ended. */
export function LiveSummary({ room }: { room: LiveRoomRecord }) {
  const navigate = useNavigate();
  const seconds = secondsOnAir(room);

  const highlights = useExclusiveMutation({
    mutationFn: launchHighlights,
    // Runs after the launch has been awaited, so the chat does not open before its task is
    // launched.
    onSuccess(chatId) {
      void navigate(chatPath(chatId));
      toast.success("已为你打开 AI 助手，告诉它你想要的精彩集锦风格 ✨");
    },
    onError: (error) => toast.error("未能打开 AI 助手", { description: explainFailure(error) }),
  });

  // Totals that are null are shown as 0. They are as recent as the cached row, which countTip
  // raises while the room is live.
  return (
    <LiveNotice emoji="🎬" title="直播已结束" description={titleOf(room) || "本场直播"}>
      <Card className="flex w-full flex-col gap-4">
        <dl className="grid grid-cols-2 gap-2">
          <Figure label="时长" value={formatLiveDuration(seconds)} />
          <Figure label="在线峰值" value={room.peak_viewers.toLocaleString()} />
          <Figure label="打赏总额" value={`${formatQuon(room.tip_total_quon ?? 0, "price")} Quon`} />
          <Figure
            label="实收"
            value={`${formatQuon(room.host_share_total_quon ?? 0, "price")} Quon`}
            highlighted
          />
        </dl>
        <div className="grid grid-cols-2 gap-2 *:px-2">
          <ButtonLink to="/home/wallet" variant="secondary" icon={Wallet}>
            提现到钱包
          </ButtonLink>
          <Button icon={Sparkles} loading={highlights.isPending} onClick={() => highlights.mutate(room)}>
            生成精彩集锦
          </Button>
          <ButtonLink to={LIVE_LIST_PATH} variant="secondary" icon={Radio}>
            再开一场
          </ButtonLink>
          <Button variant="secondary" icon={Share2} onClick={() => share(room)}>
            分享
          </Button>
        </div>
      </Card>
    </LiveNotice>
  );
}

/**
 * Gives a dt and a dd grouped in a div, which HTML allows only directly inside a dl, so use it
 * nowhere else.
 */
function Figure({ label, value, highlighted }: { label: string; value: string; highlighted?: boolean }) {
  return (
    <div
      className={clsx("rounded-control px-2 py-3.5", highlighted ? "bg-accent-soft text-accent" : "bg-fill")}
    >
      <dt className="text-muted text-xs">{label}</dt>
      <dd className="mt-1 text-title tabular-nums">{value}</dd>
    </div>
  );
}
