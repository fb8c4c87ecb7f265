let sttPaused = false;

/** While set, recognition gets no audio: the device must not transcribe its own loudspeaker. */
export function setSttPaused(paused: boolean): void {
  sttPaused = paused;
}

export const isSttPaused = () => sttPaused;
