import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { Alert } from "@/ui/content/Alert";
import { Card, CardTitle } from "@/ui/content/Card";
import { Form } from "@/ui/forms/Form";
import { Textarea } from "@/ui/forms/Textarea";
import { confirm } from "@/ui/overlays/confirm";
import { LONGEST_MAIL_REPLY } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { mailTexts } from "../texts";
import type { Reply } from "./api";
import { ANSWER_NOTES, texts } from "./texts";

const DRAFTED = ["agree", "decline", "hold"] as const;

interface ReplyCardProps {
  reply: Reply;
  /** The mail that the page sums up. */
  shownMail: string | null;
  onChange(reply: Reply): void;
  /** Has My AI draft anew, such as for a mail that came after the text was typed. */
  onRedraft(): void;
  isSending: boolean;
  onSend(): void;
}

export function ReplyCard({ reply, shownMail, onChange, onRedraft, isSending, onSend }: ReplyCardProps) {
  const t = useText();
  const { draft, direction, text } = reply;

  const { recipient, answered_by, mail } = draft;
  const answered = ANSWER_NOTES.get(answered_by);
  // Another may have come since the page was opened, and would be agreed to unread.
  const isUnseen = mail?.snippet && mail.id !== shownMail;
  const notes = [answered, texts.recipient(recipient), isUnseen && texts.answersMail(mail.snippet)];
  const description = notes.flatMap((note) => (note ? t(note) : [])).join(" ");
  const drafted = DRAFTED.filter((option) => draft[`option_${option}`]);

  async function mayReplaceText() {
    const isTyped = direction === "custom" && text.trim() !== "";
    const question = { title: t(texts.askToReplace), confirmLabel: t(texts.replace), danger: true };
    return !isTyped || confirm(question);
  }

  async function pick(option: (typeof DRAFTED)[number]) {
    if (await mayReplaceText()) onChange({ draft, direction: option, text: draft[`option_${option}`] });
  }

  async function redraft() {
    if (await mayReplaceText()) onRedraft();
  }

  async function send() {
    if (await confirm({ title: t(texts.askToSend), description, confirmLabel: t(mailTexts.send) })) onSend();
  }

  return (
    <Card className="flex flex-col gap-3">
      <CardTitle>{t(drafted.length > 0 ? texts.pickDirection : texts.reply)}</CardTitle>
      <p className="wrap-anywhere text-muted text-sm">{description}</p>
      {drafted.length > 0 ? (
        <ChipRow>
          {drafted.map((option) => (
            <Chip
              key={option}
              className="flex-1"
              selected={direction === option}
              onClick={() => pick(option)}
            >
              {t(texts[option])}
            </Chip>
          ))}
        </ChipRow>
      ) : (
        <Alert>{t(texts.nothingDrafted)}</Alert>
      )}
      <Form onSubmit={send} className="gap-3">
        <Textarea
          aria-label={t(texts.reply)}
          placeholder={t(texts.editFurther)}
          rows={6}
          maxLength={LONGEST_MAIL_REPLY}
          value={text}
          onChange={({ target }) => onChange({ draft, direction: "custom", text: target.value })}
        />
        <Button type="submit" size="lg" block disabled={!text.trim()} loading={isSending}>
          {t(isSending ? texts.sending : texts.send)}
        </Button>
      </Form>
      <p className="text-center text-muted text-xs">{t(texts.warning)}</p>
      <Button variant="ghost" size="sm" className="self-center" disabled={isSending} onClick={redraft}>
        {t(texts.draftAgain)}
      </Button>
    </Card>
  );
}
