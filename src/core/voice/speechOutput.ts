import { type Mp3, type PlaybackOptions, type PlaybackOutcome, playMp3 } from "@/platform/audio/playback";
import { speakWithSystemVoice } from "@/platform/audio/systemVoice";
import { withTimeout } from "../async/withTimeout";
import { requestSpeech, requestSpeechStream } from "./api";
import { setSttPaused } from "./sttPause";

/** How long the room still carries the loudspeaker's last word to the microphone. */
const ECHO_MS = 500;

interface PlayOptions {
  /** From 0 to 1. */
  volume?: number;
  /** The audio is there and begins to play. */
  onStart?: () => void;
}

interface SayOptions extends PlayOptions {
  voiceId: string;
  /** The text's, where it is known. */
  language?: string;
  /** Plays while the audio is still being made. */
  streamed?: boolean;
  /** Audio that takes longer counts as failed and is never played. */
  timeoutMs?: number;
  /** With a locale such as "zh-CN", the platform's own voice steps in when no audio comes. */
  fallbackLocale?: string;
}

type Sound = (options: PlaybackOptions) => Promise<PlaybackOutcome>;

async function fetchMp3(text: string, { voiceId, language, streamed }: SayOptions, signal: AbortSignal) {
  const speech = { text, voice_id: voiceId, language };
  if (streamed) return requestSpeechStream(speech, signal);
  const reply = await requestSpeech(speech, signal);
  return reply.error ? reply : { data: { base64: reply.data.audio_base64 }, error: null };
}

async function synthesise(text: string, options: SayOptions, signal: AbortSignal): Promise<Sound | null> {
  const { timeoutMs, fallbackLocale } = options;
  const request = fetchMp3(text, options, signal);
  const late = { data: null, error: { message: "tts_timeout" } };
  const { data, error } = await (timeoutMs ? withTimeout(request, timeoutMs, late) : request);
  if (data) return (playback) => playMp3(data, playback);

  if (!signal.aborted) console.warn("[core/voice] no speech was made:", error?.message);
  return fallbackLocale ? (playback) => speakWithSystemVoice(text, fallbackLocale, playback) : null;
}

export type SpeechOutput = ReturnType<typeof createSpeechOutput>;

/**
 * One voice: whatever it starts cuts off what it was saying. Each promise settles when the sound is over,
 * and never rejects. With `pausesRecognition`, recognition is deaf while it sounds and for half a second after.
 */
export function createSpeechOutput({ pausesRecognition = false } = {}) {
  let current: AbortController | undefined;
  let sounding: AbortSignal | undefined;
  let resumeTimer: ReturnType<typeof setTimeout> | undefined;
  const stop = () => current?.abort();

  async function perform(
    prepare: (signal: AbortSignal) => Promise<Sound | null>,
    { volume, onStart }: PlayOptions,
  ): Promise<PlaybackOutcome> {
    stop();
    current = new AbortController();
    const { signal } = current;
    const sound = await prepare(signal);
    if (signal.aborted) return "stopped";
    if (!sound) return "failed";

    clearTimeout(resumeTimer);
    if (pausesRecognition) setSttPaused(true);
    onStart?.();
    sounding = signal;
    const outcome = await sound({ signal, volume });
    if (outcome === "failed") console.warn("[core/voice] the speech could not be played");
    // When a newer sound has already begun, the pause is now that one's to end.
    if (pausesRecognition && sounding === signal) resumeTimer = setTimeout(setSttPaused, ECHO_MS, false);
    return outcome;
  }

  return {
    /** Speaks a text in a stock voice, or in a cloned one that the user may use. */
    say: (text: string, options: SayOptions) =>
      perform((signal) => synthesise(text, options, signal), options),
    /** Plays speech that came with a reply. */
    play: (mp3: Mp3, options: PlayOptions = {}) =>
      perform(async () => (playback) => playMp3(mp3, playback), options),
    /** Speaks with the platform's own voice, in a locale such as "zh-CN". */
    sayBySystem: (text: string, locale: string, options: PlayOptions = {}) =>
      perform(async () => (playback) => speakWithSystemVoice(text, locale, playback), options),
    stop,
  };
}
