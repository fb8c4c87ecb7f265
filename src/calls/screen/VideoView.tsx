import { VideoOff } from "lucide-react";
import { useEffect, useRef } from "react";
import type { VideoTrack } from "@/platform/rtc/port";

/** Plays a camera's picture. Without a track it shows that the camera is off. */
export function VideoView({ track, className }: { track: VideoTrack | null; className: string }) {
  const frame = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (!track || !frame.current) return;
    track.play(frame.current);
    return () => track.stop();
  }, [track]);

  return (
    <div aria-hidden className={className}>
      {track ? (
        <div ref={frame} className="size-full" />
      ) : (
        <VideoOff className="mx-auto h-full w-6 text-subtle" />
      )}
    </div>
  );
}
