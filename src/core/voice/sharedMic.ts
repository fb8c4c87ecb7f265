import { sttLog } from "./sttLog";

let sharedMicTrack: MediaStreamTrack | null = null;

/** A running call offers its microphone here, so that recognition opens no second one and obeys its mute. */
export function setSharedMicTrack(track: MediaStreamTrack | null): void {
  sharedMicTrack = track;
  sttLog("sharing", track?.label, `enabled=${track?.enabled}`, `state=${track?.readyState}`);
}

export function getSharedMicStream(): MediaStream | null {
  return sharedMicTrack?.readyState === "live" ? new MediaStream([sharedMicTrack]) : null;
}
