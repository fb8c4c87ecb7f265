import { type ReactNode, useEffect, useState } from "react";
import { TYPING_PAUSE_MS, useDebouncedValue } from "@/core/async/useDebouncedValue";
import type { Text } from "@/core/language/text";
import { SearchInput } from "@/ui/forms/SearchInput";
import { withoutZumi } from "../../../../supabase/functions/_shared/catalogues/plainDigits";
import { useConsoleText } from "../useConsoleText";

interface FilterBarProps {
  placeholder: Text;
  /** Gets the trimmed text after each pause, so that the list stands still before one of its buttons is pressed. */
  onSearch(text: string): void;
  /** Further filters, after the search field. */
  children?: ReactNode;
}

export function FilterBar({ placeholder, onSearch, children }: FilterBarProps) {
  const t = useConsoleText();
  const [typed, setTyped] = useState("");
  const wanted = useDebouncedValue(withoutZumi(typed.trim()), TYPING_PAUSE_MS);
  useEffect(() => onSearch(wanted), [wanted, onSearch]);
  return (
    <div className="field-row items-center">
      <SearchInput placeholder={t(placeholder)} value={typed} onValueChange={setTyped} />
      {children}
    </div>
  );
}
