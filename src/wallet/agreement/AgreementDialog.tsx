/*
 * Shows a legal agreement in a dialog and lets the user accept it in a fixed order: scroll the
 * text to its end, tick the box, press the button. `AgreementDialog` mounts one `AgreementReading`
 * for each opening and version, and that inner component holds the progress. Reaching the end sets
 * `read`, which unlocks the checkbox; `read` and `ticked` together unlock the button. The button
 * hands `accept` to `run`, and while `accepting` holds, neither cancelling nor dismissing is
 * possible.
 */
import { useState } from "react";
import { useExclusive } from "@/core/async/useExclusive";
import { formatDate } from "@/core/format/dates";
import { Button } from "@/ui/actions/Button";
import { Alert, AlertTitle } from "@/ui/content/Alert";
import { ReadingBox } from "@/ui/content/ReadingBox";
import { Checkbox } from "@/ui/forms/Checkbox";
import { Dialog } from "@/ui/overlays/Dialog";
import { useOpeningCount } from "@/ui/overlays/useOpeningCount";
import { AgreementText } from "./AgreementText";
import type { AgreementLanguage, LegalAgreement } from "./api";
import { AGREEMENT_DIALOG_TEXTS as texts } from "./texts";

/** A bare date is read as UTC midnight, which west of Greenwich is the day before. */
function localDate(date: string): string {
  // A date with a time but no offset is read as local time, so a bare day keeps its day once
  // `T00:00` is added. A value that has a "T" already passes unchanged.
  return formatDate(date.includes("T") ? date : `${date}T00:00`, "date");
}

interface AgreementDialogProps {
  open: boolean;
  agreement: LegalAgreement | null;
  /** Resolves to whether the acceptance was recorded. Closing the dialog is the caller's. */
  onAccept: () => Promise<boolean>;
  onCancel: () => void;
  language?: AgreementLanguage;
}

/** An agreement that can be accepted only after it has been scrolled through and ticked. */
export function AgreementDialog({ agreement, ...props }: AgreementDialogProps) {
  // The count and the version form the key below, so a new opening or a new version remounts the
  // reader with nothing read or ticked. Without the version in it, consent to one text would carry
  // over to the next.
  const opening = useOpeningCount(props.open);
  return (
    agreement && <AgreementReading key={`${opening}:${agreement.version}`} agreement={agreement} {...props} />
  );
}

function AgreementReading({
  open,
  agreement,
  onAccept,
  onCancel,
  language = "zh",
}: AgreementDialogProps & { agreement: LegalAgreement }) {
  // This is never set back while the component lives: scrolling up again does not lock the
  // checkbox.
  const [read, setRead] = useState(false);
  const [ticked, setTicked] = useState(false);
  const [accepting, run] = useExclusive();

  async function accept() {
    // A refusal clears only the tick, so a second try needs a fresh one but no second scroll. If
    // the caller passes a newer version meanwhile, the key changes and both steps start over.
    if (!(await onAccept())) setTicked(false);
  }

  return (
    <Dialog
      size="lg"
      open={open}
      onOpenChange={onCancel}
      closeByButtonOnly
      dismissible={!accepting}
      title={agreement.title}
      description={`${texts.version[language]} ${agreement.version} · ${texts.effective[language]} ${localDate(agreement.effective_date)}`}
      footer={
        <>
          <Button variant="secondary" disabled={accepting} onClick={onCancel}>
            {texts.cancel[language]}
          </Button>
          <Button loading={accepting} disabled={!read || !ticked} onClick={() => run(accept)}>
            {(accepting ? texts.accepting : texts.accept)[language]}
          </Button>
        </>
      }
    >
      <ReadingBox
        label={agreement.title}
        hint={texts.scrollHint[language]}
        slackPx={24}
        read={read}
        onRead={() => setRead(true)}
      >
        <AgreementText content={agreement.content} />
      </ReadingBox>
      {agreement.key_points.length > 0 && (
        <Alert variant="warning">
          <AlertTitle>{texts.keyPoints[language]}</AlertTitle>
          <ul className="space-y-0.5 text-fg text-xs">
            {agreement.key_points.map((point) => (
              <li key={point} className="flex gap-1">
                <span aria-hidden>·</span>
                {point}
              </li>
            ))}
          </ul>
        </Alert>
      )}
      <div>
        <p role="status" className="min-h-4 text-success text-xs">
          {read && texts.scrolledHint[language]}
        </p>
        <Checkbox
          className="text-sm"
          label={texts.checkbox[language]}
          disabled={!read}
          checked={ticked}
          onCheckedChange={setTicked}
        />
      </div>
    </Dialog>
  );
}
