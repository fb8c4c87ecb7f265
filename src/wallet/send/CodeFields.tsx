/*
 * Shows the code the server has issued, with its countdown, and a field to type it back into. The
 * state belongs to the parent: it passes the code, the seconds and the typed text in, and gets
 * each change back already cleaned by `keepCodeCharacters`. The issued code appears twice, in the
 * card and inside the field, where the copy is hidden from screen readers.
 */
import { clsx } from "clsx";
import { useId } from "react";
import type { Text } from "@/core/language/text";
import { Card } from "@/ui/content/Card";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { keepCodeCharacters } from "./rules";
import { texts } from "./texts";

interface CodeFieldsProps {
  t: (text: Text) => string;
  issuedCode: string;
  /**
   * Exactly 0 means expired, so the countdown must stop there; a negative number would pass for a
   * valid code.
   */
  secondsLeft: number;
  value: string;
  /**
   * Gets the cleaned text and not the raw input: typing "ab-1c2" reports "ABC2".
   */
  onChange: (code: string) => void;
}

export function CodeFields({ t, issuedCode, secondsLeft, value, onChange }: CodeFieldsProps) {
  const codeId = useId();
  // Changes only the look and the wording. The field stays open, because the parent may still
  // allow a confirmation after the time is up.
  const expired = secondsLeft === 0;
  return (
    <>
      <p className="text-sm">{t(texts.tokenDesc)}</p>
      <Card variant="accent" className="flex flex-col items-center gap-1.5 py-5">
        <output
          className={clsx(
            "pl-[0.3em] font-mono text-display tracking-[0.3em]",
            expired && "text-subtle line-through",
          )}
        >
          {/* An output itself would describe nothing: it has no name. */}
          <span id={codeId}>{issuedCode}</span>
        </output>
        <p role="timer" className={clsx("text-sm tabular-nums", expired ? "text-danger" : "text-muted")}>
          {t(expired ? texts.expired : texts.expiresIn(secondsLeft))}
        </p>
      </Card>
      <Field label={t(texts.tokenLabel)}>
        <Input
          autoFocus
          // The focus is here at once, past the code.
          aria-describedby={codeId}
          prefix={
            // A phone's keyboard leaves no room for the code above, which nobody could then copy.
            <span
              aria-hidden
              className="low:max-w-none max-w-[calc(var(--keyboard,0px)*9)] overflow-hidden whitespace-nowrap font-mono text-base"
            >
              {issuedCode}
            </span>
          }
          size="lg"
          autoComplete="off"
          autoCapitalize="characters"
          spellCheck={false}
          className={clsx("text-center", value && "font-mono tracking-[0.3em]")}
          placeholder={t(texts.tokenPlaceholder)}
          value={value}
          onChange={(event) => onChange(keepCodeCharacters(event.target.value))}
        />
      </Field>
    </>
  );
}
