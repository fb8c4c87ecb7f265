import { clsx } from "clsx";

/** A card's shape and side in the message list. Another's card has no avatar, but lines up with their bubbles. */
export function cardPlacement(isMine: boolean): string {
  return clsx(
    "max-w-[calc(100%-2.5rem)] rounded-card",
    isMine ? "ml-auto rounded-tr-md" : "ml-10 rounded-tl-md",
  );
}
