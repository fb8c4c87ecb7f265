import { useState } from "react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { Card, CardTitle } from "@/ui/content/Card";
import { Textarea } from "@/ui/forms/Textarea";
import { useGoBack } from "@/ui/frame/useGoBack";
import { confirm } from "@/ui/overlays/confirm";
import { LONGEST_MAIL_REPLY } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { LETTERLOOM_HOME } from "../paths";
import { mailTexts, refusals } from "../texts";
import { type Direction, type Draft, sendReply } from "./api";
import { texts } from "./texts";

/** Another text, or the same a moment ago: no failure, and nothing to repeat. */
const SENT_BEFORE = ["already_sent", "still_sending"];
const DRAFTED = ["agree", "decline", "hold"] as const;

export function ReplyCard({ draft }: { draft: Draft }) {
  const t = useText();
  const goBack = useGoBack(LETTERLOOM_HOME);
  const [{ direction, text }, setReply] = useState<{ direction: Direction; text: string }>({
    direction: "agree",
    text: draft.option_agree,
  });
  const sending = useExclusiveMutation({
    mutationFn: sendReply,
    onSuccess: () => void toast.success(t(texts.sent)),
    onError(error) {
      const reason = explainFailure(error, refusals);
      if (SENT_BEFORE.includes(failureCode(error) ?? "")) toast.info(reason);
      else toast.error(t(texts.sendFailed), { description: reason });
    },
  });

  async function send() {
    if (!(await confirm({ title: t(texts.askToSend), confirmLabel: t(mailTexts.send) }))) return;
    sending.mutate(
      { draft_id: draft.id, final_content: text, selected_option: direction },
      { onSuccess: goBack },
    );
  }

  return (
    <Card className="flex flex-col gap-3">
      <CardTitle>{t(texts.pickDirection)}</CardTitle>
      <ChipRow>
        {DRAFTED.map((option) => (
          <Chip
            key={option}
            className="flex-1"
            selected={direction === option}
            onClick={() => setReply({ direction: option, text: draft[`option_${option}`] })}
          >
            {t(texts[option])}
          </Chip>
        ))}
      </ChipRow>
      <Textarea
        aria-label={t(texts.reply)}
        placeholder={t(texts.editFurther)}
        rows={6}
        maxLength={LONGEST_MAIL_REPLY}
        value={text}
        onChange={({ target }) => setReply({ direction: "custom", text: target.value })}
      />
      <Button size="lg" block disabled={!text.trim()} loading={sending.isPending} onClick={send}>
        {t(sending.isPending ? texts.sending : texts.send)}
      </Button>
      <p className="text-center text-muted text-xs">{t(texts.warning)}</p>
    </Card>
  );
}
