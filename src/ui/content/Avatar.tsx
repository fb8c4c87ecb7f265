/*
 * Shows a person's picture, or a coloured tile when there is none or it fails to load. The tile
 * holds the given fallback, else the name's first letter, else a generic figure.
 */
import { clsx } from "clsx";
import { UserRound } from "lucide-react";
import { type ReactNode, useState } from "react";

const sizes = {
  xs: "weak:size-6 weak:text-2xs",
  sm: "weak:size-8 weak:text-sm",
  md: "weak:size-10 weak:text-base",
  lg: "weak:size-12 weak:text-lg",
  xl: "weak:size-18 weak:text-3xl",
  "2xl": "weak:size-28 weak:text-5xl",
};

/**
 * The order and number of entries decide which colour a name gets, so changing the list recolours
 * existing names.
 */
const gradients = [
  "from-violet-500 to-indigo-700",
  "from-fuchsia-500 to-purple-700",
  "from-sky-500 to-blue-700",
  "from-teal-500 to-emerald-700",
  "from-rose-500 to-pink-700",
  "from-orange-500 to-red-700",
];

export interface AvatarProps {
  src?: string | null;
  /** Gives the fallback its initial and its colour. */
  name?: string | null;
  /** Only for an avatar that stands without its name; otherwise it is decoration. */
  alt?: string;
  /** Replaces the initial, such as an icon or an emoji. */
  fallback?: ReactNode;
  size?: keyof typeof sizes;
  shape?: "circle" | "square";
  className?: string;
}

export function Avatar({ src, name, alt, fallback, size = "md", shape = "circle", className }: AvatarProps) {
  // Keeps the address that failed instead of a flag, so a new `src` is tried at once without a
  // reset.
  const [brokenSrc, setBrokenSrc] = useState<string>();
  // Spreading splits by code point, so a name that begins with an emoji isn't cut in half.
  const letters = [...(name?.trim() ?? "")];
  // The same name gets the same colour everywhere: "Al" is 65 + 108 = 173, and 173 % 6 = 5 picks
  // the last gradient. Without a name the sum is 0, which picks the first.
  const hash = letters.reduce((sum, letter) => sum + (letter.codePointAt(0) ?? 0), 0);
  const pictured = src && src !== brokenSrc;
  return (
    <span
      role="img"
      aria-label={alt}
      aria-hidden={!alt}
      className={clsx(
        "weak:inline-flex shrink-0 select-none items-center justify-center overflow-hidden font-semibold text-white",
        pictured ? "bg-fill-strong" : ["bg-linear-to-br", gradients[hash % gradients.length]],
        shape === "circle" ? "rounded-full" : "rounded-[28%]",
        sizes[size],
        className,
      )}
    >
      {pictured ? (
        <img
          src={src}
          alt=""
          loading="lazy"
          className="size-full object-cover"
          onError={() => setBrokenSrc(src)}
        />
      ) : (
        (fallback ?? letters[0]?.toUpperCase() ?? <UserRound className="size-1/2" />)
      )}
    </span>
  );
}
