/*
 * Shows the field for the recipient's number and, once it has been verified, whose number it is.
 * The state lives in `useRecipient`, called by the page, so that the page can read the verified
 * account when it sends. Typing goes to `edit`, which also drops the earlier look-up, so the chip
 * disappears as soon as the number is changed.
 */
import { CircleCheck } from "lucide-react";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { ZUMI_NUMBER_LENGTH } from "@/core/identity/zumiNumber";
import { useText } from "@/core/language/useText";
import { firstCharacters } from "@/platform/text/firstCharacters";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { isSubmitKey } from "@/ui/forms/isSubmitKey";
import type { VerifiedRecipient } from "./api";
import { texts } from "./texts";
import type { useRecipient } from "./useRecipient";

export function RecipientCard({ recipient }: { recipient: ReturnType<typeof useRecipient> }) {
  const t = useText();
  return (
    <Card className="flex flex-col gap-3">
      <Field label={t(texts.recipientLabel)}>
        <div className="field-row">
          <Input
            inputMode="numeric"
            autoComplete="off"
            placeholder="21100000XXX"
            className="tabular-nums"
            value={recipient.number}
            onChange={(event) => recipient.edit(event.target.value)}
            onKeyDown={(event) => {
              // Other keys go on to the input as usual.
              if (!isSubmitKey(event)) return;
              // Enter here checks the number; it must not send the money.
              event.preventDefault();
              // Enter also gets here with a number that is too short, for which the button is
              // disabled. `verify` checks the length itself and answers with a toast.
              recipient.verify();
            }}
          />
          <Button
            variant="soft"
            loading={recipient.verifying}
            disabled={recipient.number.length !== ZUMI_NUMBER_LENGTH}
            onClick={recipient.verify}
          >
            {t(texts.verify)}
          </Button>
        </div>
      </Field>
      {recipient.verified && <RecipientChip {...recipient.verified} />}
    </Card>
  );
}

/**
 * Mounted only once there is a verified account. Its role of `status` lets screen readers announce
 * the result without moving the focus.
 */
function RecipientChip({ display_name, zumi_number, avatar_url }: VerifiedRecipient) {
  // An empty display name falls back to the number, which then stands on both lines and also
  // supplies the avatar's two characters.
  const name = display_name || zumi_number;
  return (
    <div
      role="status"
      className="flex animate-fade-in items-center gap-3 rounded-control bg-success-soft p-3"
    >
      <UserAvatar src={avatar_url} name={name} fallback={firstCharacters(name, 2)} />
      <div className="min-w-0 flex-1">
        <p className="truncate font-medium">{name}</p>
        <p className="text-muted text-sm tabular-nums">{zumi_number}</p>
      </div>
      <CircleCheck aria-hidden className="size-5 shrink-0 text-success" />
    </div>
  );
}
