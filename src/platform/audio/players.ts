/** As many as may sound at once: speech, a notice, a ring. */
const READY = 3;

const idle: HTMLAudioElement[] = [];

/**
 * Browsers start sound only in a tap, and iPhones ask one for each player. So a few are kept, and each tap readies them for
 * what later sounds by itself.
 */
export function readyPlayersInTaps() {
  idle.push(...Array.from({ length: READY }, () => new Audio()));
  const ready = () => {
    for (const player of idle) player.load();
  };
  addEventListener("click", ready, true);
}

export const takePlayer = () => idle.shift() ?? new Audio();

export function returnPlayer(player: HTMLAudioElement) {
  player.pause();
  player.removeAttribute("src");
  player.load();
  idle.push(player);
}
