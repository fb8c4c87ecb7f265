/*
 * Labels a video tile with a person's name and a microphone icon that has a spoken text for screen
 * readers.
 */
import { Mic, MicOff } from "lucide-react";
import { useText } from "@/core/language/useText";
import type { VideoTrack } from "@/platform/rtc/port";
import { textRule, texts } from "./texts";
import { VideoTile } from "./VideoGrid";

export function MemberTile({
  name,
  video,
  isHeard,
  onPress,
}: {
  name: string;
  video: VideoTrack | null;
  isHeard: boolean;
  /**
   * Without it the tile gets no button at all. With it the whole tile can be pressed, and the name
   * is the button's spoken label.
   */
  onPress?: (() => void) | undefined;
}) {
  const t = useText(textRule);
  return (
    <VideoTile video={video} button={onPress && { label: name, onPress }}>
      {isHeard ? (
        <Mic role="img" aria-label={t(texts.micIsOn)} className="size-3.5 shrink-0" />
      ) : (
        <MicOff role="img" aria-label={t(texts.micIsOff)} className="size-3.5 shrink-0 text-danger" />
      )}
      <span className="wrap-anywhere line-clamp-2">{name}</span>
    </VideoTile>
  );
}
