import { Sparkles } from "lucide-react";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { explainFailure } from "@/core/backend/explainFailure";
import { IntentCard, type IntentCardProps } from "@/core/intents/IntentCard";
import { firstText } from "@/core/intents/intentResult";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { IconTile } from "@/ui/content/IconTile";
import { isTaskType } from "../tasks/chatTask";
import { appearanceOf } from "../tasks/taskBarAppearance";
import { postTaskCard } from "./api";
import { fieldOf, saidIn, UnsupportedTask, useTaskOffer } from "./taskOffer";
import { texts } from "./texts";

/** Asks whether a task was meant. A yes adds its card to the chat. */
export default function TaskConfirmationBubble(props: IntentCardProps) {
  const { result, onResult, conversationId } = props;
  const t = useText();
  const { answer, draftedType, settle } = useTaskOffer(props);
  const [busy, run] = useExclusive();

  const type = fieldOf(result, "task_type");
  if (!isTaskType(type)) return <UnsupportedTask />;
  const question = t({
    en: fieldOf(result, "question_en") ?? texts.question.en,
    zh: fieldOf(result, "question_cn") ?? texts.question.zh,
  });

  const sayYes = async () => {
    if (!conversationId) return;
    const card = {
      task_type: type,
      handler: fieldOf(result, "handler"),
      user_text: firstText(result, "user_text"),
      result: { params: saidIn(result) },
    };
    await postTaskCard(conversationId, card).then(
      () => settle("taken"),
      (error) => toast.error(explainFailure(error)),
    );
  };

  function sayNo() {
    settle("declined");
    onResult(t(texts.notNow));
  }

  const inTask = draftedType && (draftedType === type ? texts.alreadyIn : texts.inProgress);
  const settled = inTask || (answer && { taken: texts.cardReady, declined: texts.declined }[answer]);
  if (settled) {
    const Icon = appearanceOf(type).icon;
    return (
      <IntentCard>
        <p className="text-muted line-through">{question}</p>
        <p className="flex items-center gap-1.5 text-muted text-sm">
          {inTask && <Icon aria-hidden className="size-4" />}
          {t(settled)}
        </p>
      </IntentCard>
    );
  }
  return (
    <IntentCard>
      <div className="flex items-center gap-3">
        <IconTile icon={Sparkles} />
        <p className="min-w-0 font-medium">💡 {question}</p>
      </div>
      <div className="grid grid-cols-2 gap-2">
        <Button size="sm" disabled={busy} onClick={() => run(sayYes)}>
          {t(texts.yes)}
        </Button>
        <Button size="sm" variant="outline" disabled={busy} onClick={sayNo}>
          {t(texts.no)}
        </Button>
      </div>
    </IntentCard>
  );
}
