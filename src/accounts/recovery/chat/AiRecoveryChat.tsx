import { useState } from "react";
import { useObservable } from "@/core/async/useObservable";
import { useText } from "@/core/language/useText";
import { CardStep } from "../../frame/CardStep";
import { MessageList } from "./MessageList";
import { createRecoveryDialogue } from "./recoveryDialogue";
import { StageControls } from "./StageControls";
import { texts } from "./texts";

/** The card in which My AI leads a signed-out user back into their account, by e-mail or by a quiz. */
export function AiRecoveryChat({ onBack }: { onBack: () => void }) {
  const t = useText();
  const [dialogue] = useState(createRecoveryDialogue);
  const { messages, stage, busy } = useObservable(dialogue);
  return (
    <CardStep title={t(texts.title)} onBack={onBack}>
      <div className="flex h-[clamp(20rem,55dvh,32rem)] flex-col gap-3">
        <MessageList messages={messages} busy={busy} />
        <StageControls dialogue={dialogue} stage={stage} busy={busy} onBack={onBack} />
      </div>
    </CardStep>
  );
}
