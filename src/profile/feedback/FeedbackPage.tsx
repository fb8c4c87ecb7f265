/*
 * Lets a user write a report with a type, a summary and a description, and shows which details are
 * attached to it. The draft, its limits and the sending live in the form hook; the page passes
 * edits to it and draws what it returns. When the hook offers a mail link, the footer leads to
 * writing a mail or signing in, in place of the submit button.
 */
import { Mail } from "lucide-react";
import { useId } from "react";
import { signInWanted } from "@/core/auth/signInWanted";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { SegmentedControl } from "@/ui/actions/SegmentedControl";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Switch } from "@/ui/forms/Switch";
import { Textarea } from "@/ui/forms/Textarea";
import { Page } from "@/ui/frame/Page";
import { lengthOf } from "../../../supabase/functions/_shared/catalogues/lengthOf";
import type { FeedbackType } from "./report";
import { textRule, texts } from "./texts";
import { DESCRIPTION_LIMIT, TITLE_LIMIT, useFeedbackForm } from "./useFeedbackForm";

/**
 * Sets the order of the choices. Each value is also the key of its label in the texts, so a new
 * type needs an entry there.
 */
const TYPES: FeedbackType[] = ["bug", "suggest", "feature", "other"];

export default function FeedbackPage() {
  const t = useText(textRule);
  // The submit button sits in the page's footer, outside the form element. This id ties the two
  // together through the button's form attribute; without it a click would submit nothing.
  const formId = useId();
  // A mail value being present decides the footer: it carries the mailbox to name and the link to
  // open.
  const { draft, attached, change, isComplete, isSending, submit, mail } = useFeedbackForm();
  // With no recorded operations there is nothing to attach, so the switch is disabled, and its
  // label shows the count of 0.
  const hasOperations = attached.operations.length > 0;

  // Each control hands over just the field it edits, such as the title alone. The limits serve
  // twice, as the field's maximum length and as the second number of the counter beside its label.
  // The card lists the path, the user's number and the device's user agent, so the writer sees
  // these details before sending; a missing number shows as "-". While a report is being sent, the
  // button shows its loading state and a different label.
  return (
    <Page
      title={`📬 ${t(texts.title)}`}
      backFallback="/home/settings"
      footer={
        mail ? (
          <>
            <p className="text-center text-muted text-sm">{t(texts.byMail(mail.mailbox))}</p>
            <ButtonLink to={mail.link} size="lg" icon={Mail}>
              {t(texts.writeMail)}
            </ButtonLink>
            <Button variant="ghost" onClick={() => signInWanted.set(true)}>
              {t(texts.signIn)}
            </Button>
          </>
        ) : (
          <Button type="submit" form={formId} size="lg" disabled={!isComplete} loading={isSending}>
            {t(isSending ? texts.submitting : texts.submit)}
          </Button>
        )
      }
    >
      <Form id={formId} onSubmit={submit}>
        <Field label={t(texts.type)}>
          <SegmentedControl
            label={t(texts.type)}
            value={draft.type}
            onValueChange={(type) => change({ type })}
            options={TYPES.map((value) => ({ value, label: t(texts[value]) }))}
          />
        </Field>
        <Field label={t(texts.summary)} aside={`(${lengthOf(draft.title)}/${TITLE_LIMIT})`}>
          <Input
            maxLength={TITLE_LIMIT}
            placeholder={t(texts.summaryHint)}
            value={draft.title}
            onChange={(event) => change({ title: event.target.value })}
          />
        </Field>
        <Field label={t(texts.description)} aside={`(${lengthOf(draft.description)}/${DESCRIPTION_LIMIT})`}>
          <Textarea
            rows={6}
            maxLength={DESCRIPTION_LIMIT}
            placeholder={t(texts.descriptionHint)}
            value={draft.description}
            onChange={(event) => change({ description: event.target.value })}
          />
        </Field>
        <Card variant="inset" padding="sm" className="space-y-1 text-muted text-xs">
          <p className="flex items-center gap-2 overflow-hidden font-medium text-fg text-sm">
            <span className="shrink-0">{t(texts.attached)}</span>
            {attached.source && <Badge variant="secondary">{attached.source}</Badge>}
          </p>
          <p className="truncate">{`${t(texts.path)}: ${attached.path}`}</p>
          <p>{`${t(texts.user)}: ${attached.zumiNumber ?? "-"}`}</p>
          <p className="truncate">{`${t(texts.device)}: ${attached.device.userAgent}`}</p>
        </Card>
        <Switch
          label={t(texts.attachOperations(attached.operations.length))}
          disabled={!hasOperations}
          checked={draft.attachesOperations}
          onCheckedChange={(attachesOperations) => change({ attachesOperations })}
        />
        <p className="text-center text-subtle text-xs">{t(texts.promise)}</p>
      </Form>
    </Page>
  );
}
