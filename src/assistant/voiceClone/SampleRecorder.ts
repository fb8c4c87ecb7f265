import { createLatest } from "@/core/async/latest";
import { observable } from "@/core/async/observable";
import type { Text } from "@/core/language/text";
import { canCapture, captureSpeech, stopMediaStream } from "@/platform/microphone/capture";
import { micFailureText, texts } from "./texts";

export const VOICE_SAMPLE_SECONDS = 30;
export const VOICE_SAMPLE_MIN_SECONDS = 10;

const FORMATS = ["audio/webm;codecs=opus", "audio/mp4", "audio/webm"];

type RecorderState =
  | { phase: "idle"; seconds: 0; denied?: true }
  | { phase: "recording"; seconds: number }
  | { phase: "done"; seconds: number; recording: Blob };

const IDLE: RecorderState = { phase: "idle", seconds: 0 };

/** Records one voice sample, and plays it back. */
export class SampleRecorder {
  readonly state = observable<RecorderState>(IDLE);
  readonly #attempts = createLatest();
  #recorder: MediaRecorder | undefined;
  #timer: ReturnType<typeof setInterval> | undefined;
  #player: HTMLAudioElement | undefined;
  #previewAddress: string | undefined;

  /** Gives what to tell the user when it could not start. */
  async startRecording(): Promise<Text | null> {
    if (!canCapture() || typeof MediaRecorder === "undefined") return this.#deny(texts.unsupported);
    const isCurrent = this.#attempts.begin();
    let stream: MediaStream | null = null;
    try {
      stream = await captureSpeech();
      // The page may have closed, or been tapped again, while the browser asked.
      if (isCurrent()) this.#record(stream, isCurrent);
      else stopMediaStream(stream);
      return null;
    } catch (error) {
      console.warn("[assistant/voiceClone] the microphone did not start:", error);
      stopMediaStream(stream);
      return isCurrent() ? this.#deny(micFailureText(error)) : null;
    }
  }

  stop() {
    clearInterval(this.#timer);
    if (this.#recorder?.state === "recording") this.#recorder.stop();
  }

  preview() {
    const state = this.state.get();
    if (state.phase !== "done") return;
    this.#player ??= new Audio();
    this.#previewAddress ??= URL.createObjectURL(state.recording);
    this.#player.src = this.#previewAddress;
    this.#player
      .play()
      .catch((error) => console.warn("[assistant/voiceClone] the preview did not play:", error));
  }

  /** Ends recording and playback, and gives back the microphone. The sample stays. */
  rest() {
    // What the browser still asks for must not begin later.
    if (this.state.get().phase !== "recording") this.#attempts.cancel();
    this.stop();
    this.#player?.pause();
    if (this.#previewAddress) URL.revokeObjectURL(this.#previewAddress);
    this.#previewAddress = undefined;
  }

  /** Drops the sample. */
  reset() {
    this.#attempts.cancel();
    this.rest();
    this.state.set(IDLE);
  }

  #deny(reason: Text) {
    this.state.set({ phase: "idle", seconds: 0, denied: true });
    return reason;
  }

  #record(stream: MediaStream, isCurrent: () => boolean) {
    const mimeType = FORMATS.find((format) => MediaRecorder.isTypeSupported(format));
    const recorder = new MediaRecorder(stream, { mimeType });
    const chunks: Blob[] = [];
    let seconds = 0;
    recorder.ondataavailable = ({ data }) => chunks.push(data);
    // Also when the microphone is unplugged.
    recorder.onstop = () => {
      stopMediaStream(stream);
      if (!isCurrent()) return;
      clearInterval(this.#timer);
      const recording = new Blob(chunks, { type: recorder.mimeType || mimeType || "audio/webm" });
      this.state.set({ phase: "done", seconds, recording });
    };
    recorder.start();

    this.#recorder = recorder;
    this.state.set({ phase: "recording", seconds });
    this.#timer = setInterval(() => {
      this.state.set({ phase: "recording", seconds: ++seconds });
      if (seconds >= VOICE_SAMPLE_SECONDS) this.stop();
    }, 1000);
  }
}
