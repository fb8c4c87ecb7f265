import { observable } from "../async/observable";

/** While set, recognition gets no audio: the device must not transcribe its own loudspeaker. */
export const sttPaused = observable(false);
export const setSttPaused = sttPaused.set;
