import { detectVideoKind } from "./mediaAddress";

async function attachHlsPlayer(video: HTMLVideoElement, src: string, signal: AbortSignal) {
  const [{ default: Hls }, { default: workerPath }] = await Promise.all([
    import("hls.js"),
    import("hls.js/dist/hls.worker.js?url"),
  ]);
  if (signal.aborted) return;
  if (!Hls.isSupported()) {
    video.src = src;
    return;
  }
  const player = new Hls({ enableWorker: true, workerPath });
  signal.addEventListener("abort", () => player.destroy());
  player.on(Hls.Events.ERROR, (_, error) => {
    if (error.fatal) console.warn("[posts/media] a playlist failed:", error);
  });
  player.loadSource(src);
  player.attachMedia(video);
}

/**
 * Makes the element play `src`, and returns the operation that lets go of it. The HLS player is large, so it
 * is fetched only for a playlist that the browser cannot play itself.
 */
export function bindVideoSource(video: HTMLVideoElement, src: string): () => void {
  const binding = new AbortController();
  if (detectVideoKind(src) === "hls" && !video.canPlayType("application/vnd.apple.mpegurl")) {
    attachHlsPlayer(video, src, binding.signal).catch((error) =>
      console.warn("[posts/media] loading the HLS player failed:", error),
    );
  } else video.src = src;
  return () => binding.abort();
}
