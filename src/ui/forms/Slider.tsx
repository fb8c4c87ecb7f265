/*
 * Adapts Radix's slider, which works with a list of values, to a single number with one thumb. The
 * caller holds the value and must pass the new one back for the thumb to move.
 */
import { clsx } from "clsx";
import { Slider as RadixSlider } from "radix-ui";

interface SliderProps
  extends Pick<RadixSlider.SliderProps, "min" | "max" | "step" | "disabled" | "className"> {
  label: string;
  value: number;
  onValueChange: (value: number) => void;
}

/**
 * A `value` of 30 goes in as [30], and a move to 40 comes back as [40], from which 40 is passed
 * on. The label goes to the thumb, since that is the element with the slider role.
 */
export function Slider({ label, value, onValueChange, className, ...props }: SliderProps) {
  return (
    <RadixSlider.Root
      value={[value]}
      onValueChange={([next = value]) => onValueChange(next)}
      className={clsx(
        "relative flex h-11 weak:w-full cursor-pointer touch-none select-none items-center data-disabled:opacity-45",
        className,
      )}
      {...props}
    >
      <RadixSlider.Track className="relative h-1.5 flex-1 rounded-full bg-fill-strong forced-colors:bg-[ButtonText]">
        <RadixSlider.Range className="absolute h-full rounded-full bg-accent forced-colors:bg-[Highlight]" />
      </RadixSlider.Track>
      <RadixSlider.Thumb
        aria-label={label}
        className="block size-5.5 rounded-full bg-white shadow-md ring-1 ring-line-strong forced-colors:border"
      />
    </RadixSlider.Root>
  );
}
