import { useQuery } from "@tanstack/react-query";
import type { ReactNode } from "react";
import { TYPING_PAUSE_MS, useDebouncedValue } from "@/core/async/useDebouncedValue";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { suggestionsQuery } from "./api";

interface SuggestedNumbersProps {
  digits: string;
  onPick: (number: string) => void;
  /** What stands above the numbers and below them, where there are any. */
  lead: ReactNode;
  note: ReactNode;
}

export function SuggestedNumbers({ digits, onPick, lead, note }: SuggestedNumbersProps) {
  const { data: numbers = [] } = useQuery(suggestionsQuery(useDebouncedValue(digits, TYPING_PAUSE_MS)));
  if (numbers.length === 0) return null;
  return (
    <>
      <p className="w-full text-muted text-sm">{lead}</p>
      <ChipRow wrap className="w-full justify-center">
        {numbers.map((number) => (
          <Chip key={number} className="px-2.5! tabular-nums" onClick={() => onPick(number)}>
            {formatZumiNumber(number)}
          </Chip>
        ))}
      </ChipRow>
      <p className="text-muted text-xs">{note}</p>
    </>
  );
}
