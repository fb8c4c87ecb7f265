/*
 * Shows a modal in which an authorizer types a member number, has it looked up and then confirms
 * the grant. Submitting the form runs the verification, whose data is the one place the candidate
 * is kept, so the preview card and the confirm button both follow it. Confirming hands that same
 * candidate to the grant, and the hook calls `onClose` once the grant is done. `open` is fixed to
 * true, so the parent shows and hides the dialog by mounting it.
 */
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { Card } from "@/ui/content/Card";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Dialog } from "@/ui/overlays/Dialog";
import { levelName } from "./pseudoLevels";
import { textRule, texts } from "./texts";
import { type Authorizer, useAuthorizeProtege } from "./useAuthorizeProtege";

export function AuthorizePseudoVipDialog({
  authorizer,
  onClose,
}: {
  authorizer: Authorizer;
  onClose(): void;
}) {
  const t = useText(textRule);
  const { number, changeNumber, canVerify, verification, grant } = useAuthorizeProtege(authorizer, onClose);
  // Undefined before a lookup has succeeded and null after one that met an objection; both hide
  // the card and keep the confirm button disabled. Editing the number resets the verification, so
  // a candidate never stays on show beside a different number.
  const candidate = verification.data;
  // `||` lets an empty display name fall back to the number as well, which `??` would not.
  const name = candidate?.display_name || candidate?.zumi_number;

  return (
    <Dialog
      open
      onOpenChange={onClose}
      title={t(texts.dialogTitle)}
      footer={
        <>
          <Button variant="secondary" onClick={onClose}>
            {t(texts.cancel)}
          </Button>
          <Button
            disabled={!candidate}
            loading={grant.isPending}
            onClick={() => candidate && grant.mutate(candidate)}
          >
            {t(texts.confirm)}
          </Button>
        </>
      }
    >
      <Alert variant="warning">{t(texts.warning)}</Alert>
      <Form onSubmit={() => verification.mutate()}>
        <Field label={t(texts.number)}>
          <div className="field-row">
            <Input
              value={number}
              onChange={(event) => changeNumber(event.target.value)}
              placeholder="2110000XXXX"
              maxLength={20}
              inputMode="numeric"
            />
            <Button type="submit" variant="soft" disabled={!canVerify} loading={verification.isPending}>
              {t(texts.verify)}
            </Button>
          </div>
        </Field>
      </Form>
      {candidate && (
        <Card variant="inset" padding="sm" className="flex items-center gap-3">
          <UserAvatar src={candidate.avatar_url} name={name} size="lg" />
          <div className="min-w-0">
            <p className="truncate font-medium">{name}</p>
            <p className="text-sm text-warning">{t(texts.willBe(levelName(authorizer.grantLevel)))}</p>
            <p className="text-muted text-xs">{t(texts.period)}</p>
          </div>
        </Card>
      )}
    </Dialog>
  );
}
