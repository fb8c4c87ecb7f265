import { closeAudioContext, createAudioContext, resumeAudioContext } from "@/platform/audio/audioContext";
import { floatToPcm16Base64, resampleTo16k, SPEECH_SAMPLE_RATE } from "@/platform/audio/pcm";
import { liveAudioTracks } from "@/platform/microphone/capture";
import type { RecognitionConnection } from "./recognitionPort";
import { sttLog } from "./sttLog";
import { sttPaused } from "./sttPause";

const BLOCK_FRAMES = 4096;
const CHUNKS_PER_LOG_LINE = 80;

interface MicPcmPipeline {
  attach: (connection: RecognitionConnection) => void;
  cleanup: () => void;
}

/** Feeds a microphone to a recognition session. A block that cannot go out at once is dropped, never queued. */
export function createMicPcmPipeline(stream: MediaStream, givenContext: AudioContext | null): MicPcmPipeline {
  const tracks = liveAudioTracks(stream);
  if (tracks.length === 0) throw new Error("No live microphone track");

  const context = givenContext ?? createAudioContext();
  const source = context.createMediaStreamSource(stream);
  const processor = context.createScriptProcessor(BLOCK_FRAMES, 1, 1);
  // A processor runs only while it leads to the output; the silent gain keeps the user from hearing themselves.
  const silence = context.createGain();
  silence.gain.value = 0;
  source.connect(processor).connect(silence).connect(context.destination);

  let openConnection: RecognitionConnection | null = null;
  let wasMuted = true;
  let chunks = 0;
  let peak = 0;

  function finishPhrase() {
    try {
      openConnection?.commit();
    } catch (error) {
      sttLog("the last phrase is lost", String(error));
    }
  }

  processor.onaudioprocess = ({ inputBuffer }) => {
    // A disabled track is the user's mute, which is theirs alone to undo.
    const muted = !tracks.some((track) => track.enabled);
    // The service ends a phrase at a pause, which it hears no more.
    if (muted && !wasMuted) finishPhrase();
    wasMuted = muted;
    if (!openConnection || muted || sttPaused.get()) return;

    const block = inputBuffer.getChannelData(0);
    peak = block.reduce((loudest, sample) => Math.max(loudest, Math.abs(sample)), peak * 0.9);
    try {
      const audioBase64 = floatToPcm16Base64(resampleTo16k(block, context.sampleRate));
      openConnection.send({ audioBase64, sampleRate: SPEECH_SAMPLE_RATE });
      chunks++;
      if (chunks === 1 || chunks % CHUNKS_PER_LOG_LINE === 0) {
        sttLog(`chunks=${chunks}`, `peak=${peak.toFixed(4)}`, `context=${context.state}`);
      }
    } catch (error) {
      sttLog("send failed", String(error));
    }
  };
  resumeAudioContext(context);

  return {
    attach(connection) {
      connection.onOpen(() => {
        openConnection = connection;
        sttLog("the microphone is streaming");
      });
    },
    cleanup() {
      processor.onaudioprocess = null;
      for (const node of [source, processor, silence]) node.disconnect();
      if (!givenContext) closeAudioContext(context);
    },
  };
}
