/*
 * Draws a video element and binds its source in an effect, which runs again when the element or
 * the address changes.
 */
import { type ComponentProps, useEffect, useImperativeHandle, useState } from "react";
import { bindVideoSource } from "./bindVideoSource";

interface AdaptiveVideoPlayerProps extends ComponentProps<"video"> {
  src: string;
}

/** A video element that also plays HLS playlists. */
export function AdaptiveVideoPlayer({ src, ref, ...props }: AdaptiveVideoPlayerProps) {
  // Held as state, not as a ref, so that mounting the element triggers the effect below.
  const [video, setVideo] = useState<HTMLVideoElement | null>(null);
  useImperativeHandle<HTMLVideoElement | null, HTMLVideoElement | null>(ref, () => video, [video]);
  useEffect(() => (video && src ? bindVideoSource(video, src) : undefined), [video, src]);
  return <video ref={setVideo} playsInline {...props} />;
}
