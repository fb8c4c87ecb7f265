import { Slider } from "@/ui/forms/Slider";

interface SliderRowProps {
  label: string;
  /** The value with its unit. */
  reading: string;
  value: number;
  max: number;
  onValueChange: (value: number) => void;
}

export function SliderRow({ reading, ...slider }: SliderRowProps) {
  return (
    <div className="tabular-nums">
      <p className="flex items-baseline justify-between gap-3 text-sm">
        <span>{slider.label}</span>
        <span className="font-semibold text-accent">{reading}</span>
      </p>
      <Slider min={0} step={1} {...slider} />
      <p aria-hidden className="-mt-2 flex justify-between text-2xs text-subtle">
        <span>0</span>
        <span>{slider.max}</span>
      </p>
    </div>
  );
}
