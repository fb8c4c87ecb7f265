import { sttLog } from "./sttLog";

let sharedMicTrack: MediaStreamTrack | null = null;

/** A running call offers its microphone here, so that recognition opens no second one and obeys its mute. */
export function setSharedMicTrack(track: MediaStreamTrack | null): void {
  sharedMicTrack = track;
  sttLog("sharing", track?.label, `enabled=${track?.enabled}`, `state=${track?.readyState}`);
}

/** A running call's microphone, which is without a live track once it is lost. Null when no call is running. */
export const getSharedMicStream = () => sharedMicTrack && new MediaStream([sharedMicTrack]);
