/** Stands where other rows have an icon's tile. */
export function EmojiTile({ children }: { children: string }) {
  return (
    <span
      aria-hidden
      className="flex size-10 shrink-0 items-center justify-center rounded-control bg-fill text-xl"
    >
      {children}
    </span>
  );
}
