import { clsx } from "clsx";
import { useMemo } from "react";
import { qrShape } from "@/platform/qrShape";

interface QrCodeProps {
  value: string;
  label: string;
  /** The side of the code itself, in pixels. */
  size?: number;
  className?: string;
}

/** Black on a white tile in both themes: a scanner needs the contrast and the margin. */
export function QrCode({ value, label, size = 200, className }: QrCodeProps) {
  const { side, path } = useMemo(() => qrShape(value), [value]);
  return (
    <div className={clsx("w-fit shrink-0 bg-white text-black weak:rounded-control weak:p-3", className)}>
      <svg
        role="img"
        aria-label={label}
        width={size}
        height={size}
        viewBox={`0 0 ${side} ${side}`}
        shapeRendering="crispEdges"
      >
        <path d={path} fill="currentColor" />
      </svg>
    </div>
  );
}
