import { CircleAlert, LogIn, VideoOff } from "lucide-react";
import { VideoView } from "@/calls/screen/VideoView";
import { signInPath } from "@/core/auth/signInPath";
import { useText } from "@/core/language/useText";
import type { VideoTrack } from "@/platform/rtc/port";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Card } from "@/ui/content/Card";
import { LoadingState } from "@/ui/frame/LoadingState";
import type { Broadcast } from "./useBroadcast";

/** Fills the screen, and darkens towards the rows that lie over it. */
export function LivePicture({ track }: { track: VideoTrack | null }) {
  return (
    <div className="absolute inset-0 bg-aurora">
      {/* Filling a wide window would cut off the edges of whatever a host shows. */}
      {track && <VideoView track={track} className="size-full landscape:[&_video]:object-contain!" />}
      <div className="absolute inset-x-0 top-0 h-44 bg-linear-to-b from-canvas/90 via-canvas/50" />
      <div className="absolute inset-x-0 bottom-0 h-40 bg-linear-to-t from-canvas/90 via-canvas/50" />
    </div>
  );
}

const CARD = "flex max-w-xs flex-col items-center gap-3 px-6 text-center";

export const onAirElsewhere = {
  en: "Your other device is on air: viewers still see or hear you",
  zh: "你的另一台设备正在直播，观众仍能看到或听到你",
};

interface NoPictureProps {
  broadcast: Broadcast;
  /** Whether the viewers hear a host who shows no picture. Left out for a viewer. */
  isHeard?: boolean;
  isOnAirElsewhere: boolean;
  /** Takes a host back on air who has left it without ending the room. */
  onGoOn?: () => void;
  onRetry: () => void;
}

/** Why there is no picture. */
export function NoPicture({ broadcast, isHeard, isOnAirElsewhere, onGoOn, onRetry }: NoPictureProps) {
  const t = useText("zhAndTw");
  if (broadcast.phase === "visitor") {
    return (
      <Card className={CARD}>
        <LogIn aria-hidden className="size-6 text-accent" />
        <p>登录后即可观看直播</p>
        <ButtonLink to={signInPath()}>登录</ButtonLink>
      </Card>
    );
  }
  if (broadcast.phase === "error") {
    return (
      <Card role="alert" className={CARD}>
        <CircleAlert aria-hidden className="size-6 text-danger" />
        <p className="wrap-anywhere">{broadcast.reason}</p>
        <Button onClick={onRetry}>重试</Button>
      </Card>
    );
  }
  if (broadcast.phase === "left") {
    return (
      <Card className={CARD}>
        <p>本页面未在直播</p>
        {onGoOn && <Button onClick={onGoOn}>继续直播</Button>}
      </Card>
    );
  }
  if (broadcast.phase === "live" && isHeard !== undefined) {
    const ownState = isHeard
      ? "摄像头已关闭，观众只能听到你的声音"
      : "麦克风和摄像头已关闭，观众看不到也听不到你";
    return (
      <Card className={CARD}>
        <VideoOff aria-hidden className="size-6 text-muted" />
        <p className="text-balance">{isOnAirElsewhere ? t(onAirElsewhere) : ownState}</p>
      </Card>
    );
  }
  return (
    <LoadingState
      label={broadcast.phase === "connecting" ? "正在连接直播…" : "等待主播画面"}
      className="py-0"
    />
  );
}
