import { delay } from "./delay.ts";

const LOOK_AGAIN_MS = 500;
/** How long a piece may go on after the deadline, before its run leaves it to another. */
const GRACE_MS = 30_000;

type Work<Piece> = {
  atOnce: number;
  /** Gives up to `room` pieces; none when nothing is left, or for now. */
  take(room: number): Promise<Piece[]>;
  /** One that fails or hangs does not stop the others. */
  run(piece: Piece): Promise<unknown>;
  /** From then on no piece is begun. */
  deadline: number;
  /** While this goes on, more pieces may turn up. */
  source?: Promise<unknown>;
};

/** Works on pieces side by side, taking more whenever there is room, until none are left. */
export async function sideBySide<Piece>({ atOnce, take, run, deadline, source }: Work<Piece>) {
  const running = new Set<Promise<void>>();
  let isOpen = source !== undefined;
  const close = () => {
    isOpen = false;
  };
  // Its failure is the caller's to handle.
  void source?.then(close, close);

  while (Date.now() < deadline + GRACE_MS) {
    const mayGrow = isOpen;
    const room = Date.now() < deadline ? atOnce - running.size : 0;
    for (const piece of room > 0 ? await take(room) : []) {
      const work = run(piece)
        .catch((error) => console.warn("[sideBySide] a piece failed:", error))
        .then(() => void running.delete(work));
      running.add(work);
    }
    if (running.size === 0 && !mayGrow) return;
    await Promise.race([...running, delay(LOOK_AGAIN_MS)]);
  }
}

/** A `take` for pieces that are all known. */
export function takeFrom<Piece>(pieces: Iterable<Piece>) {
  const waiting = [...pieces];
  return async (room: number) => waiting.splice(0, room);
}
