import { clsx } from "clsx";

const BAR_HEIGHTS = [45, 80, 100, 70, 40];

/** Five moving bars in the current colour, as high as the text around them. */
export function WaveformIndicator({ className }: { className?: string }) {
  return (
    <span aria-hidden className={clsx("inline-flex h-[1em] items-center gap-[0.12em]", className)}>
      {BAR_HEIGHTS.map((height, index) => (
        <span
          key={height}
          className="w-[0.14em] animate-wave rounded-full bg-current"
          style={{ height: `${height}%`, animationDelay: `${-index * 170}ms` }}
        />
      ))}
    </span>
  );
}
