import { Sparkles } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { explainFailure } from "@/core/backend/explainFailure";
import { IntentCard, type IntentCardProps } from "@/core/intents/IntentCard";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { IconTile } from "@/ui/content/IconTile";
import { isTaskType } from "../tasks/chatTask";
import { appearanceOf } from "../tasks/taskBarAppearance";
import { postTaskCard } from "./api";
import { fieldOf, UnsupportedTask, useDraftingTask } from "./taskOffer";
import { texts } from "./texts";

const ANSWERED = { yes: texts.cardReady, no: texts.cancelled };

/** Asks whether a task was meant. A yes adds its card to the chat. */
export default function TaskConfirmationBubble({ result, onResult, conversationId }: IntentCardProps) {
  const t = useText();
  const { draftingType } = useDraftingTask();
  const [answer, setAnswer] = useState<keyof typeof ANSWERED | null>(null);
  const [busy, run] = useExclusive();

  const type = fieldOf(result, "task_type");
  if (!isTaskType(type)) return <UnsupportedTask />;
  const question = t({
    en: fieldOf(result, "question_en") ?? texts.question.en,
    zh: fieldOf(result, "question_cn") ?? texts.question.zh,
  });

  const sayYes = async () => {
    if (!conversationId) return;
    await postTaskCard(conversationId, type, fieldOf(result, "handler")).then(
      () => setAnswer("yes"),
      (error) => toast.error(explainFailure(error)),
    );
  };

  function sayNo() {
    setAnswer("no");
    onResult(t(texts.notNow));
  }

  const inTask = draftingType && (draftingType === type ? texts.alreadyIn : texts.inProgress);
  const settled = inTask || (answer && ANSWERED[answer]);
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
