/*
 * Draws a checkbox in two columns for each entry of MORE_PLATFORMS. It keeps no state: a tap
 * passes the toggled list up, and the ticks change once the parent returns it as selected.
 */
import { MORE_PLATFORMS, type PlatformId } from "@/posts/outside/platforms";
import { Checkbox } from "@/ui/forms/Checkbox";
import { toggled } from "@/ui/forms/toggled";

interface PlatformChoiceProps {
  selected: PlatformId[];
  onChange: (selected: PlatformId[]) => void;
  language: "en" | "zh";
}

export function PlatformChoice({ selected, onChange, language }: PlatformChoiceProps) {
  return (
    <div className="grid grid-cols-2 gap-x-3">
      {MORE_PLATFORMS.map(({ id, label }) => (
        <Checkbox
          key={id}
          label={label[language]}
          checked={selected.includes(id)}
          onCheckedChange={() => onChange(toggled(selected, id))}
        />
      ))}
    </div>
  );
}
