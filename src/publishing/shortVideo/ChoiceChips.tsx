/*
 * Shows options as chips of which several can be selected, optionally folded behind a chip that
 * reveals the rest. The selection belongs to the parent, and only the unfolding is kept here.
 */
import { Check } from "lucide-react";
import { useState } from "react";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { toggled } from "@/ui/forms/toggled";

interface ChoiceChipsProps {
  options: { id: string; icon: string; name: string }[];
  selected: string[];
  onChange: (selected: string[]) => void;
  /** Shows so many, and a chip that unfolds the rest. */
  folded?: { after: number; label: (hidden: number) => string };
}

export function ChoiceChips({ options, selected, onChange, folded }: ChoiceChipsProps) {
  const [unfolded, setUnfolded] = useState(false);
  // Without folded the end is undefined and slice returns the whole list. With 17 options and
  // after at 12, twelve chips show and the last chip's label is given 5.
  const shown = unfolded ? options : options.slice(0, folded?.after);
  return (
    <ChipRow wrap>
      {shown.map(({ id, icon, name }) => (
        <Chip key={id} selected={selected.includes(id)} onClick={() => onChange(toggled(selected, id))}>
          <span aria-hidden>{icon}</span>
          {name}
          {selected.includes(id) && <Check aria-hidden className="size-3.5" />}
        </Chip>
      ))}
      {folded && shown.length < options.length && (
        <Chip onClick={() => setUnfolded(true)}>{folded.label(options.length - shown.length)}</Chip>
      )}
    </ChipRow>
  );
}
