import { useState } from "react";
import type { Text } from "@/core/language/text";
import { Textarea } from "@/ui/forms/Textarea";
import { ConfirmDialog } from "@/ui/overlays/ConfirmDialog";
import { LONGEST } from "../../../../supabase/functions/_shared/catalogues/textLimits";
import { words } from "../texts";
import { useConsoleText } from "../useConsoleText";

interface NoteDialogProps {
  title: Text;
  /** What the decision leaves undone. */
  description?: Text;
  placeholder?: Text;
  /** The decision itself, so that it stands on the button that makes it. */
  confirmLabel: Text;
  busy: boolean;
  /** The dialog stays, with its text, until its owner removes it. */
  onConfirm(note: string): void;
  onClose(): void;
}

/** Asks for the optional note that goes with a decision. */
export function NoteDialog({
  title,
  description,
  placeholder,
  confirmLabel,
  busy,
  onConfirm,
  onClose,
}: NoteDialogProps) {
  const t = useConsoleText();
  const [note, setNote] = useState("");
  return (
    <ConfirmDialog
      open
      title={t(title)}
      description={description && t(description)}
      confirmLabel={t(confirmLabel)}
      loading={busy}
      onOpenChange={onClose}
      onConfirm={() => onConfirm(note)}
    >
      <Textarea
        aria-label={t(title)}
        placeholder={placeholder && t(placeholder)}
        rows={3}
        maxLength={LONGEST.user_trade_freezes.reason}
        value={note}
        onChange={(event) => setNote(event.target.value)}
      />
      <p className="text-muted text-xs">{t(words.onlyOperators)}</p>
    </ConfirmDialog>
  );
}
