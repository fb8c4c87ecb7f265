/*
 * Draws the form for a new mail and checks it on sending. The page holds recipient, subject and
 * body as state, while the choice of sender lives in SenderField and takes no part in the check.
 * Pressing send leads either to an error toast or to a confirmation, after which a toast says that
 * nothing was sent. The attachment sheet is opened from the footer and only reports the chosen key
 * back, which is shown in a toast.
 */
import { useQuery } from "@tanstack/react-query";
import { Plus, Send } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { isZumiNumber } from "@/core/identity/zumiNumber";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Alert } from "@/ui/content/Alert";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { Select } from "@/ui/forms/Select";
import { Textarea } from "@/ui/forms/Textarea";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { Skeleton } from "@/ui/frame/Skeleton";
import { confirm } from "@/ui/overlays/confirm";
import { mailboxesQuery } from "../mailbox/api";
import { LETTERLOOM_HOME } from "../paths";
import { mailTexts } from "../texts";
import { AttachmentPickerSheet } from "./AttachmentPickerSheet";
import { texts } from "./texts";

function SenderField() {
  const t = useText();
  // Stays undefined until the user picks. The shown value then falls back to the first address,
  // which could not be the initial state because the list may arrive after the first render.
  const [chosen, setChosen] = useState<string>();
  const senders = useQuery({
    ...mailboxesQuery(useAuthReady().accountId),
    // Filters and maps in one pass: a verified row with an address yields that string, any other
    // row yields [] and so disappears. Rows (verified, "a"), (unverified, "b") and (verified,
    // null) become ["a"]. Only this component sees the reduced list; the cached rows stay whole
    // for other readers of the query.
    select: (rows) => rows.flatMap(({ verified, account_email }) => (verified && account_email) || []),
  });
  return (
    <Field label={t(texts.from)}>
      <QueryView
        query={senders}
        loading={<Skeleton className="h-11" />}
        empty={<Alert variant="warning">{t(texts.noAccount)}</Alert>}
      >
        {(addresses) => (
          <Select
            value={chosen ?? addresses[0] ?? ""}
            onValueChange={setChosen}
            options={addresses.map((address) => ({ value: address, label: address }))}
          />
        )}
      </QueryView>
    </Field>
  );
}

/** A preview: it checks the form, but sends and attaches nothing yet. */
export default function LetterloomComposePage() {
  const t = useText();
  const [to, setTo] = useState("");
  const [subject, setSubject] = useState("");
  const [body, setBody] = useState("");
  // Kept apart from the form texts, so opening or closing the sheet leaves what was typed
  // untouched.
  const [isPicking, setPicking] = useState(false);

  // Neither path clears the fields, so the text is still there after an error, a declined question
  // or the final toast.
  async function send() {
    // Trimming makes a field of nothing but spaces count as empty. The confirmation is asked only
    // once all three texts are filled, and declining it ends silently.
    if (![to, subject, body].every((text) => text.trim())) toast.error(t(texts.incomplete));
    else if (await confirm({ title: t(texts.askToSend), confirmLabel: t(mailTexts.send) }))
      toast(t(texts.sendingSoon), { description: t(texts.notSent) });
  }

  // The hint under the recipient needs both a Zumi number and the leading "21"; otherwise false is
  // passed in its place. It is worked out anew on each keystroke, since the input is controlled by
  // the state above.
  return (
    <Page
      title={t(mailTexts.compose)}
      backFallback={LETTERLOOM_HOME}
      bodyClassName="gap-4"
      actions={
        <Button size="sm" icon={Send} onClick={send}>
          {t(mailTexts.send)}
        </Button>
      }
      footer={
        <div className="flex items-center gap-3">
          <IconButton label={t(texts.attach)} icon={Plus} variant="soft" onClick={() => setPicking(true)} />
          <p className="text-muted text-xs">{t(texts.attachHint)}</p>
        </div>
      }
    >
      <Alert variant="warning">{t(texts.notYet)}</Alert>
      <SenderField />
      <Field label={t(texts.to)} hint={isZumiNumber(to) && to.startsWith("21") && t(texts.zumiUser)}>
        <Input
          placeholder={t(texts.toPlaceholder)}
          value={to}
          onChange={({ target }) => setTo(target.value)}
        />
      </Field>
      <Field label={t(texts.subject)}>
        <Input
          placeholder={t(texts.subjectPlaceholder)}
          value={subject}
          onChange={({ target }) => setSubject(target.value)}
        />
      </Field>
      <Textarea
        aria-label={t(texts.body)}
        placeholder={t(texts.body)}
        rows={10}
        value={body}
        onChange={({ target }) => setBody(target.value)}
      />
      <AttachmentPickerSheet
        open={isPicking}
        onClose={() => setPicking(false)}
        onSelect={(key) => toast(t(texts.selected(key)))}
      />
    </Page>
  );
}
