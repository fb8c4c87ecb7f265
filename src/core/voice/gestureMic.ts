import { useSyncExternalStore } from "react";
import { closeAudioContext, createAudioContext, resumeAudioContext } from "@/platform/audio/audioContext";
import { captureSpeech, liveAudioTracks, stopMediaStream } from "@/platform/microphone/capture";
import { createLatest } from "../async/latest";
import { observable } from "../async/observable";
import { isVisitor } from "../auth/session";

interface GestureMicState {
  /** The AI call screen is to be shown. */
  open: boolean;
  /** The call goes on behind its capsule. */
  minimized: boolean;
  micStream: MediaStream | null;
  audioContext: AudioContext | null;
  micError: string | null;
}

const CLOSED: GestureMicState = {
  open: false,
  minimized: false,
  micStream: null,
  audioContext: null,
  micError: null,
};

const state = observable(CLOSED);
const captures = createLatest();
const update = (change: Partial<GestureMicState>) => state.set({ ...state.get(), ...change });
const detailsOf = (error: unknown) => (error instanceof Error ? error : { name: "", message: "" });

function keepCapture(stream: MediaStream) {
  const [track] = liveAudioTracks(stream);
  if (!track) {
    stopMediaStream(stream);
    console.warn("[core/voice] the microphone has no live track");
    return update({ micError: "NO_LIVE_AUDIO_TRACK" });
  }
  update({ micStream: stream, micError: null });
}

function reportFailedCapture(error: unknown) {
  const { name, message } = detailsOf(error);
  console.warn("[core/voice] the microphone did not start:", name, message);
  update({
    micError:
      name === "NotAllowedError"
        ? "请在浏览器设置允许麦克风 / Mic permission denied"
        : `麦克风启动失败 / Mic failed: ${message || name || "unknown"}`,
  });
}

function openWithGestureMic() {
  // A running call has its microphone, and only comes back to the front.
  if (state.get().open) return update({ minimized: false });
  // Whoever draws the call asks them to sign in.
  if (isVisitor()) return update({ open: true });
  const isCurrent = captures.begin();
  let audioContext: AudioContext | null = null;
  try {
    const context = createAudioContext();
    audioContext = context;
    resumeAudioContext(context);
    captureSpeech().then(
      (stream) => (isCurrent() ? keepCapture(stream) : stopMediaStream(stream)),
      (error) => isCurrent() && reportFailedCapture(error),
    );
    state.set({ ...CLOSED, open: true, audioContext });
  } catch (error) {
    const { name, message } = detailsOf(error);
    console.warn("[core/voice] the audio context did not start:", name, message);
    closeAudioContext(audioContext);
    state.set({ ...CLOSED, open: true, micError: message || "gesture_failed" });
  }
}

/** Opens and closes the AI call. Phones start audio only inside a tap, before the screen has even loaded. */
export const gestureMicStore = {
  get: state.get,
  subscribe: state.subscribe,
  /** The handler of every AI Call button. Nothing may be awaited before it. */
  openWithGestureMic,
  /** Opens the call without a tap; it then asks for the microphone itself. */
  open: () => update({ open: true }),
  setMinimized: (minimized: boolean) => update({ minimized }),

  close() {
    captures.cancel();
    stopMediaStream(state.get().micStream);
    closeAudioContext(state.get().audioContext);
    state.set(CLOSED);
  },

  /** Hands the stream and the context over to the caller, who releases them. */
  consumeGestureMic() {
    const { micStream, audioContext, micError } = state.get();
    update({ micStream: null, audioContext: null });
    return { stream: micStream, audioContext, error: micError };
  },
};

export function useGestureMicOpen(): boolean {
  return useSyncExternalStore(state.subscribe, () => state.get().open);
}
