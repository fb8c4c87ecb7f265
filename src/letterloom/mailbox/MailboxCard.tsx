import { useMutation } from "@tanstack/react-query";
import { Mail, Trash2 } from "lucide-react";
import { toast } from "sonner";
import { ConflictNotice } from "@/core/editing/ConflictNotice";
import { useDraft } from "@/core/editing/useDraft";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { SegmentedControl } from "@/ui/actions/SegmentedControl";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { isFit } from "@/ui/forms/useLengthLimit";
import { confirm } from "@/ui/overlays/confirm";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { reportFailure } from "../reportFailure";
import { type Mailbox, unbindMailbox, updateMailbox } from "./api";
import { MAILBOX_ROLES, texts } from "./texts";

interface MailboxCardProps {
  mailbox: Mailbox;
  /** Reads the mailboxes again. */
  onChanged: () => Promise<void>;
}

export function MailboxCard({ mailbox, onChanged }: MailboxCardProps) {
  const t = useText();
  const name = mailbox.external_username || mailbox.external_id || "";
  const edits = useDraft(mailbox);
  const { email_identity_signature } = edits.draft;
  const update = useMutation({
    mutationFn: (fields: Parameters<typeof updateMailbox>[1]) => updateMailbox(mailbox.id, fields),
    onError: reportFailure,
    async onSettled(_, error, { edited }) {
      await onChanged();
      if (!error) edits.forget(edited);
    },
  });
  const unbind = useMutation({
    mutationFn: () => unbindMailbox(mailbox.id),
    onSuccess() {
      toast.success(t(texts.unbound));
      onChanged();
    },
    onError: reportFailure,
  });

  async function askToUnbind() {
    const question = { title: t(texts.askToUnbind(name)), confirmLabel: t(texts.unbind), danger: true };
    if (await confirm(question)) unbind.mutate();
  }

  return (
    <Card className="flex flex-col gap-4">
      <div className="flex items-center gap-3">
        <IconTile icon={Mail} tone="info" />
        <div className="min-w-0 flex-1">
          <p className="truncate font-semibold">{name}</p>
          {mailbox.verified && <Badge variant="success">{t(texts.verified)}</Badge>}
        </div>
        <IconButton
          label={t(texts.unbind)}
          icon={Trash2}
          variant="danger-soft"
          loading={unbind.isPending}
          onClick={askToUnbind}
        />
      </div>
      <Field label={t(texts.role)}>
        <SegmentedControl
          label={t(texts.role)}
          value={mailbox.email_role ?? "personal"}
          onValueChange={(email_role) => update.mutate({ edited: { email_role }, read: mailbox })}
          options={MAILBOX_ROLES.map(({ value, label }) => ({ value, label: t(label) }))}
        />
      </Field>
      <Field label={t(texts.signature)}>
        <Input
          value={email_identity_signature ?? ""}
          maxLength={LONGEST.user_external_accounts.email_identity_signature}
          placeholder={t(texts.sampleSignature)}
          onChange={({ target }) => edits.edit({ email_identity_signature: target.value || null })}
          onBlur={({ target }) => edits.changed && isFit(target) && update.mutate(edits.toSave(edits.draft))}
        />
      </Field>
      <ConflictNotice
        labels={{ email_identity_signature: t(texts.signature) }}
        draft={{
          ...edits,
          keepMine() {
            edits.keepMine();
            update.mutate({ edited: { email_identity_signature }, read: mailbox });
          },
        }}
      />
    </Card>
  );
}
