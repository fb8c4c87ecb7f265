import { type ReactNode, useState } from "react";
import type { Text } from "@/core/language/text";
import { isSubmitKey } from "@/ui/forms/isSubmitKey";
import { SearchInput } from "@/ui/forms/SearchInput";
import { useConsoleText } from "../useConsoleText";

interface FilterBarProps {
  placeholder: Text;
  /** Gets the trimmed text on Enter and when the field is left, not at every key. */
  onSearch(text: string): void;
  /** Further filters, after the search field. */
  children?: ReactNode;
}

export function FilterBar({ placeholder, onSearch, children }: FilterBarProps) {
  const t = useConsoleText();
  const [typed, setTyped] = useState("");
  const search = () => onSearch(typed.trim());

  function type(text: string) {
    setTyped(text);
    if (!text) onSearch("");
  }

  return (
    <div className="flex items-center gap-2">
      <SearchInput
        placeholder={t(placeholder)}
        value={typed}
        onValueChange={type}
        onBlur={search}
        onKeyDown={(event) => isSubmitKey(event) && search()}
      />
      {children}
    </div>
  );
}
