/*
 * Loads the client library on demand and returns a function that opens one session behind the
 * port's interface. Committed text and the close reach the caller through its callbacks, while
 * partial text and errors go only to the log.
 */
import { SPEECH_SAMPLE_RATE } from "@/platform/audio/pcm";
import type { RecognitionConnection, RecognitionSessionOptions } from "./recognitionPort";
import { sttLog } from "./sttLog";

/** The library is a file of its own, whose name outlives a release, as that of the media library does. */
export async function loadElevenLabs(): Promise<
  (session: RecognitionSessionOptions) => RecognitionConnection
> {
  const { AudioFormat, CommitStrategy, RealtimeEvents, Scribe } = await import("@elevenlabs/client");
  // The callbacks are taken out here, so the library gets only the session's data.
  return ({ onCommit, onClose, ...session }) => {
    const connection = Scribe.connect({
      ...session,
      modelId: "scribe_v2_realtime",
      audioFormat: AudioFormat.PCM_16000,
      sampleRate: SPEECH_SAMPLE_RATE,
      commitStrategy: CommitStrategy.VAD,
      vadSilenceThresholdSecs: 1.5,
      minSilenceDurationMs: 400,
      minSpeechDurationMs: 200,
    });

    connection.on(RealtimeEvents.SESSION_STARTED, () => sttLog("session_started"));
    connection.on(RealtimeEvents.PARTIAL_TRANSCRIPT, ({ text }) => {
      if (text.trim()) sttLog("partial_transcript", text.trim().slice(0, 50));
    });
    connection.on(RealtimeEvents.COMMITTED_TRANSCRIPT, ({ text }) => onCommit(text));
    connection.on(RealtimeEvents.ERROR, (error) => sttLog("error", error));
    connection.on(RealtimeEvents.AUTH_ERROR, (error) => sttLog("auth_error", error));
    connection.on(RealtimeEvents.CLOSE, ({ code, reason, wasClean }) => {
      sttLog("close", { code, reason, wasClean });
      onClose();
    });

    return {
      onOpen: (listener) => connection.on(RealtimeEvents.OPEN, listener),
      send: (chunk) => connection.send(chunk),
      commit: () => connection.commit(),
      close: () => connection.close(),
    };
  };
}
