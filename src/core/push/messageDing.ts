import dingAddress from "./ding.wav?inline";

let sound: HTMLAudioElement | undefined;

export function playMessageDing() {
  sound ??= new Audio(dingAddress);
  sound.volume = 0.6;
  sound.currentTime = 0;
  // A web view refuses to play before the user's first touch.
  sound.play().catch(() => {});
}
