/*
 * Lets an owner hand the organisation to someone else or deactivate it. Both dialogs ask for a
 * text to be typed and compare it, by way of asShown, with the expected one before the change is
 * sent. What was typed goes along with the request, and success replaces the page with the
 * profile.
 */
import { useState } from "react";
import { toast } from "sonner";
import type { FoundUser } from "@/core/identity/findByNumber";
import { Alert } from "@/ui/content/Alert";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { useNavigate } from "@/ui/frame/useNavigate";
import { asShown } from "../../../supabase/functions/_shared/catalogues/asShown";
import { useConsoleText } from "../panelKit/useConsoleText";
import { deactivate, type Organization, transferOwnership } from "./api";
import { OrgDialogFrame } from "./OrgDialogFrame";
import { PROFILE_PATH } from "./paths";
import { texts } from "./texts";
import { UserByNumberField, useUserByNumber } from "./UserByNumberField";
import { useOrgChange } from "./useOrgChange";

interface PartingDialogProps {
  org: Organization;
  onClose(): void;
}

/**
 * The text is checked before the user: with both missing, the owner first reads about the wrong
 * token, and only a matching one reaches withChosen, which asks for a number if no user has been
 * found.
 */
export function OrgTransferDialog({ org, onClose }: PartingDialogProps) {
  const t = useConsoleText();
  const navigate = useNavigate();
  const user = useUserByNumber();
  const [typed, setTyped] = useState("");
  // For an organisation called Harbour Light Studio this is CONFIRM:Harbour Light Studio. The
  // label, the placeholder, the comparison and the error message share this one value, so they
  // cannot disagree.
  const token = `CONFIRM:${org.org_name}`;
  // Sends the text as it was typed, not the token; asShown serves only the comparison in this
  // dialog.
  const transfer = useOrgChange(
    (heir: FoundUser) => transferOwnership(org.id, heir, typed),
    texts.transferred,
    () => navigate(PROFILE_PATH, { replace: true }),
  );
  return (
    <OrgDialogFrame
      danger
      title={texts.transferTitle}
      submitLabel={texts.confirmTransfer}
      busy={transfer.isPending}
      onSubmit={() =>
        asShown(typed) === asShown(token)
          ? user.withChosen(transfer.mutate)
          : toast.error(t(texts.wrongToken(token)))
      }
      onClose={onClose}
    >
      <Alert variant="warning">{t(texts.transferWarning)}</Alert>
      <UserByNumberField label={texts.newOwner} user={user} />
      <Field label={t(texts.typeToken(token))}>
        <Input
          autoComplete="off"
          placeholder={token}
          value={typed}
          onChange={(event) => setTyped(event.target.value)}
        />
      </Field>
    </OrgDialogFrame>
  );
}

/**
 * Expects the bare organisation name, without the prefix that a transfer needs, and no user is
 * involved. A mismatch shows a toast and leaves the dialog open with the text still in it.
 */
export function OrgDeactivateDialog({ org, onClose }: PartingDialogProps) {
  const t = useConsoleText();
  const navigate = useNavigate();
  const [typed, setTyped] = useState("");
  const end = useOrgChange(
    () => deactivate(org.id, typed),
    texts.deactivated,
    () => navigate(PROFILE_PATH, { replace: true }),
  );
  return (
    <OrgDialogFrame
      danger
      title={texts.deactivateTitle}
      submitLabel={texts.confirmDeactivate}
      busy={end.isPending}
      onSubmit={() =>
        asShown(typed) === asShown(org.org_name) ? end.mutate() : toast.error(t(texts.nameMismatch))
      }
      onClose={onClose}
    >
      <Alert variant="destructive">{t(texts.deactivateWarning)}</Alert>
      <Field label={t(texts.typeName(org.org_name))}>
        <Input autoComplete="off" value={typed} onChange={(event) => setTyped(event.target.value)} />
      </Field>
    </OrgDialogFrame>
  );
}
