import { returnPlayer, takePlayer } from "./players";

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

/** Plays to the end, or until it is stopped. Never rejects. */
export async function playSound(
  address: string,
  { signal, volume = 1, loop = false }: Partial<PlaybackOptions> & { loop?: boolean },
): Promise<PlaybackOutcome> {
  if (signal?.aborted) return "stopped";
  const player = Object.assign(takePlayer(), { src: address, volume, loop });
  const over = new AbortController();
  const outcome = await new Promise<PlaybackOutcome>((resolve) => {
    const whilePlaying = { signal: over.signal };
    signal?.addEventListener("abort", () => resolve("stopped"), whilePlaying);
    player.addEventListener("ended", () => resolve("finished"), whilePlaying);
    player.addEventListener("error", () => resolve("failed"), whilePlaying);
    // A headset's button or another app has paused it, and nobody would resume it.
    player.addEventListener("pause", () => player.ended || resolve("stopped"), whilePlaying);
    player.play().catch(() => resolve("failed"));
  });
  over.abort();
  returnPlayer(player);
  return outcome;
}

/** Plays to the end, starting with the first bytes where the platform can. Never rejects. */
export async function playMp3(mp3: Mp3, options: PlaybackOptions): Promise<PlaybackOutcome> {
  const address = await addressOf(mp3).catch(() => null);
  if (address === null) return options.signal.aborted ? "stopped" : "failed";
  const outcome = await playSound(address, options);
  URL.revokeObjectURL(address);
  return outcome;
}
