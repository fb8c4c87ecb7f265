import { useState } from "react";
import { useNavigate } from "react-router";
import { toast } from "sonner";
import { Alert } from "@/ui/content/Alert";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { asShown } from "../../../supabase/functions/_shared/catalogues/asShown";
import { useConsoleText } from "../panelKit/useConsoleText";
import { deactivate, type Organization, transferOwnership } from "./api";
import { OrgDialogFrame } from "./OrgDialogFrame";
import { PROFILE_PATH } from "./paths";
import { texts } from "./texts";
import { useOrgChange } from "./useOrgChange";

interface PartingDialogProps {
  org: Organization;
  onClose(): void;
}

export function OrgTransferDialog({ org, onClose }: PartingDialogProps) {
  const t = useConsoleText();
  const navigate = useNavigate();
  const [number, setNumber] = useState("");
  const [typed, setTyped] = useState("");
  const token = `CONFIRM:${org.org_name}`;
  const transfer = useOrgChange(
    () => transferOwnership(org.id, number.trim(), typed),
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
        asShown(typed) === asShown(token) ? transfer.mutate() : toast.error(t(texts.wrongToken(token)))
      }
      onClose={onClose}
    >
      <Alert variant="warning">{t(texts.transferWarning)}</Alert>
      <Field label={t(texts.newOwner)}>
        <Input
          inputMode="numeric"
          maxLength={32}
          value={number}
          onChange={(event) => setNumber(event.target.value)}
        />
      </Field>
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
