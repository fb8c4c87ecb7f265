/*
 * Assembles the engine from the browser's capture devices and StandInClient, with one channel
 * opener shared by all its clients.
 */
import type { RtcEngine } from "../port";
import { StandInClient } from "./StandInClient";
import type { OpenSignalChannel } from "./signals";
import { OwnTrack, PlayableTrack } from "./tracks";

async function capture(constraints: MediaStreamConstraints) {
  // Each caller asks for a single kind, so the first track is the one wanted.
  const [source] = (await navigator.mediaDevices.getUserMedia(constraints)).getTracks();
  if (!source) throw new Error("The device gave no track");
  return new OwnTrack(source);
}

export function createStandInEngine(openChannel: OpenSignalChannel, onSoundRefused: () => void): RtcEngine {
  // This is static: the engine created last receives the refusals of every track.
  PlayableTrack.onSoundRefused = onSoundRefused;
  return {
    createClient: (mode) => new StandInClient(mode, openChannel),
    createMicrophoneAudioTrack: () => capture({ audio: true }),
    createCustomAudioTrack: (source) => new OwnTrack(source),
    createCameraVideoTrack: () => capture({ video: true }),
  };
}
