import { VideoOff } from "lucide-react";
import { useEffect, useRef } from "react";
import type { VideoTrack } from "@/platform/rtc/port";

function noteShape({ target }: Event) {
  if (target instanceof HTMLVideoElement)
    target.toggleAttribute("data-upright", target.videoHeight > target.videoWidth);
}

/**
 * Plays a camera's picture. Without a track it shows that the camera is off. A phone's upright picture is shown whole in a
 * wide frame, and any in a very wide one, where filling it would leave only a strip of a face.
 */
export function VideoView({ track, className }: { track: VideoTrack | null; className: string }) {
  const frame = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (!track || !frame.current) return;
    // A phone may be turned at any time.
    frame.current.addEventListener("resize", noteShape, true);
    track.play(frame.current);
    return () => track.stop();
  }, [track]);

  return (
    <div aria-hidden className={className}>
      {track ? (
        <div
          ref={frame}
          className="@container-size size-full [@container_(orientation:landscape)]:[&_[data-upright]]:object-contain! [@container_(aspect-ratio>2.4)]:[&_video]:object-contain!"
        />
      ) : (
        <VideoOff className="mx-auto h-full w-6 text-subtle" />
      )}
    </div>
  );
}
