/*
 * A turning icon that also tells screen readers of the wait, in the given label or else the kit's
 * own loading text.
 */
import { clsx } from "clsx";
import { LoaderCircle } from "lucide-react";
import { useKitTexts } from "../KitTextsContext";

/**
 * Whole class names, because Tailwind finds them by scanning the source.
 */
const sizes = { sm: "size-4", md: "size-6", lg: "size-9" };

interface SpinnerProps {
  size?: keyof typeof sizes;
  label?: string;
  className?: string;
}

export function Spinner({ size = "md", label, className }: SpinnerProps) {
  const texts = useKitTexts();
  return (
    <span
      role="status"
      aria-label={label ?? texts.loading}
      className={clsx("inline-flex shrink-0 weak:text-accent", className)}
    >
      <LoaderCircle aria-hidden className={clsx("animate-spin", sizes[size])} />
    </span>
  );
}
