import { clsx } from "clsx";
import type { ReactNode } from "react";

interface MarkAvatarProps {
  color: string;
  className?: string;
  children: ReactNode;
}

/** An icon or an initial on a disc of a given colour. */
export function MarkAvatar({ color, className, children }: MarkAvatarProps) {
  return (
    <span
      aria-hidden
      style={{ backgroundColor: color }}
      className={clsx(
        "flex weak:size-13 shrink-0 select-none items-center justify-center rounded-full bg-linear-to-br from-transparent to-black/25 font-semibold text-white text-xl [&>svg]:size-[46%]",
        className,
      )}
    >
      {children}
    </span>
  );
}
