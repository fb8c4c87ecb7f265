/** MP3 audio: as Base64 text, or as a reply whose body may still be arriving. */
export type Mp3 = { base64: string } | Response;

export type PlaybackOutcome = "finished" | "stopped" | "failed";

export interface PlaybackOptions {
  signal: AbortSignal;
  /** From 0 to 1. */
  volume?: number;
}

const MP3_TYPE = "audio/mpeg";

const nextEvent = (target: EventTarget, name: string) =>
  new Promise((resolve) => target.addEventListener(name, resolve, { once: true }));

async function pump(body: ReadableStream<Uint8Array<ArrayBuffer>>, source: MediaSource) {
  await nextEvent(source, "sourceopen");
  const reader = body.getReader();
  try {
    const buffer = source.addSourceBuffer(MP3_TYPE);
    while (true) {
      const { done, value } = await reader.read();
      // A stopped playback has closed the source.
      if (done || source.readyState !== "open") break;
      buffer.appendBuffer(value);
      await nextEvent(buffer, "updateend");
    }
    await reader.cancel();
  } catch (error) {
    if (source.readyState === "open") console.warn("[platform/audio] the audio stream broke off:", error);
  }
  // After a break too, so that what has arrived plays to its end.
  if (source.readyState === "open") source.endOfStream();
}

async function addressOf(mp3: Mp3): Promise<string> {
  if ("base64" in mp3) return `data:${MP3_TYPE};base64,${mp3.base64}`;
  if (!mp3.body || !window.MediaSource?.isTypeSupported(MP3_TYPE))
    return URL.createObjectURL(await mp3.blob());
  const source = new MediaSource();
  void pump(mp3.body, source);
  return URL.createObjectURL(source);
}

/** Plays to the end, starting with the first bytes where the platform can. Never rejects. */
export async function playMp3(mp3: Mp3, { signal, volume = 1 }: PlaybackOptions): Promise<PlaybackOutcome> {
  const address = await addressOf(mp3).catch(() => null);
  if (address === null) return signal.aborted ? "stopped" : "failed";

  const player = new Audio(address);
  player.volume = volume;
  const outcome = await new Promise<PlaybackOutcome>((resolve) => {
    if (signal.aborted) return resolve("stopped");
    signal.addEventListener("abort", () => resolve("stopped"));
    player.addEventListener("ended", () => resolve("finished"));
    player.addEventListener("error", () => resolve("failed"));
    // A headset's button or another app has paused it, and nobody would resume it.
    player.addEventListener("pause", () => player.ended || resolve("stopped"));
    player.play().catch(() => resolve("failed"));
  });
  player.pause();
  player.removeAttribute("src");
  player.load();
  URL.revokeObjectURL(address);
  return outcome;
}
