import { clsx } from "clsx";
import { Plus, X } from "lucide-react";
import type { ClipboardEvent, Dispatch, SetStateAction } from "react";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { softTone, type Tone } from "@/ui/tone";
import { settingsTexts } from "./texts";

interface EntryListProps {
  entries: string[];
  /** What stands in the field, and is no entry yet. */
  typed: string;
  setTyped: Dispatch<SetStateAction<string>>;
  tone: Tone;
  placeholder: string;
  /** Said when there are no entries. */
  none?: string;
  lowerCase?: boolean;
  disabled?: boolean;
  /** Tells whether the entry was taken; if not, it stays in the field. */
  onAdd: (entries: string[]) => boolean | Promise<boolean>;
  onRemove: (entries: string[]) => void;
}

/** Distinct short texts as chips, and a field that adds one. Both callbacks get the whole new list. */
export function EntryList({
  entries,
  typed,
  setTyped,
  tone,
  placeholder,
  none,
  lowerCase,
  disabled,
  onAdd,
  onRemove,
}: EntryListProps) {
  const t = useText();

  async function add() {
    const entry = (lowerCase ? typed.toLowerCase() : typed).trim();
    if (disabled || !entry || entries.includes(entry)) return;
    if (await onAdd([...entries, entry])) setTyped((now) => (now === typed ? "" : now));
  }

  /** The field has one line, and would join those of a pasted list by mere blanks. */
  function paste(event: ClipboardEvent<HTMLInputElement>) {
    const lines = event.clipboardData
      .getData("text")
      .trim()
      .split(/\s*\n\s*/);
    if (lines.length === 1) return;
    event.preventDefault();
    const { value, selectionStart, selectionEnd } = event.currentTarget;
    setTyped(value.slice(0, selectionStart ?? 0) + lines.join(", ") + value.slice(selectionEnd ?? 0));
  }

  return (
    <>
      <Form onSubmit={add} className="flex-row items-center gap-2">
        <Input
          className="flex-1"
          aria-label={placeholder}
          placeholder={placeholder}
          maxLength={254}
          value={typed}
          onChange={({ target }) => setTyped(target.value)}
          onPaste={paste}
        />
        <IconButton
          type="submit"
          label={t(settingsTexts.add)}
          icon={Plus}
          variant={tone === "danger" ? "danger-soft" : "soft"}
          disabled={disabled}
        />
      </Form>
      {entries.length === 0 && none && <p className="text-sm text-subtle">{none}</p>}
      <ul className="flex flex-wrap gap-2 empty:hidden">
        {entries.map((entry) => (
          <li
            key={entry}
            className={clsx("flex max-w-full items-center rounded-full pl-3 text-sm", softTone[tone])}
          >
            <span className="truncate">{entry}</span>
            <button
              type="button"
              aria-label={t(settingsTexts.remove(entry))}
              disabled={disabled}
              className="touch-target relative flex size-8 shrink-0 items-center justify-center rounded-full"
              onClick={() => onRemove(entries.filter((other) => other !== entry))}
            >
              <X aria-hidden className="size-3.5" />
            </button>
          </li>
        ))}
      </ul>
    </>
  );
}
