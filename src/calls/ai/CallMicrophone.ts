import { gestureMicStore } from "@/core/voice/gestureMic";
import { closeAudioContext, createAudioContext, resumeAudioContext } from "@/platform/audio/audioContext";
import { stopMediaStream } from "@/platform/microphone/capture";
import { acquireMicGrant, takeMicGrant } from "@/platform/microphone/micGrant";

/** Of 512 bins, those that carry a voice: about 190 Hz to 3 kHz. */
const VOICE_BINS = { first: 4, last: 64 };
/** Out of 255. What echo cancellation leaves of the assistant's own voice stays below it. */
const VOICE_LEVEL = 42;
const LOUD_FRAMES_TO_BARGE_IN = 8;

/** The microphone and the audio context of one AI call. */
export class CallMicrophone {
  stream: MediaStream | null = null;
  context: AudioContext | null = null;
  #released = false;

  /** Takes over what the tap that opened the call has started. Gives the error text when that failed. */
  async open(): Promise<string | null> {
    const { stream, audioContext, error } = gestureMicStore.consumeGestureMic();
    this.stream = stream;
    this.context = audioContext;
    if (audioContext) resumeAudioContext(audioContext);
    if (stream) return null;
    if (error) console.warn("[calls/ai] the tap gave no microphone:", error);
    return error ?? this.request();
  }

  /** Asks for the microphone anew. Gives the error text when that fails. */
  async request(): Promise<string | null> {
    const grant = await acquireMicGrant();
    if (this.#released) {
      // A call opened meanwhile shares this grant, and must get to it first.
      setTimeout(() => stopMediaStream(takeMicGrant()?.stream ?? null));
    } else if (grant.stream && takeMicGrant()) {
      stopMediaStream(this.stream);
      this.stream = grant.stream;
    }
    return grant.error;
  }

  /** Calls back once when the user starts talking. Returns the way to stop watching. */
  watchBargeIn(onBargeIn: () => void): () => void {
    if (!this.stream) return () => {};
    this.context ??= createAudioContext();
    resumeAudioContext(this.context);
    const analyser = new AnalyserNode(this.context, { fftSize: 1024, smoothingTimeConstant: 0.3 });
    const source = this.context.createMediaStreamSource(this.stream);
    source.connect(analyser);

    const spectrum = new Uint8Array(analyser.frequencyBinCount);
    const voice = spectrum.subarray(VOICE_BINS.first, VOICE_BINS.last + 1);
    let loudFrames = 0;
    let frame = requestAnimationFrame(function measure() {
      analyser.getByteFrequencyData(spectrum);
      const level = voice.reduce((sum, bin) => sum + bin, 0) / voice.length;
      loudFrames = level > VOICE_LEVEL ? loudFrames + 1 : 0;
      if (loudFrames >= LOUD_FRAMES_TO_BARGE_IN) onBargeIn();
      else frame = requestAnimationFrame(measure);
    });

    return () => {
      cancelAnimationFrame(frame);
      source.disconnect();
    };
  }

  release(): void {
    this.#released = true;
    stopMediaStream(this.stream);
    closeAudioContext(this.context);
    this.stream = null;
    this.context = null;
  }
}
