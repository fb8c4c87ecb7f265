import { useState } from "react";
import { useText } from "@/core/language/useText";
import { Sheet } from "@/ui/overlays/Sheet";
import { AskedQuestions, QuestionForm } from "./AudienceQuestions";
import { QuestionClusters } from "./QuestionClusters";
import { textRule, texts } from "./texts";

interface MeetingQaPanelProps {
  open: boolean;
  onClose: () => void;
  sessionId: string;
  isHost: boolean;
}

export function MeetingQaPanel({ open, onClose, sessionId, isHost }: MeetingQaPanelProps) {
  const t = useText(textRule);
  // Held here, so that it outlasts a closing of the panel.
  const [draft, setDraft] = useState("");
  return (
    <Sheet
      open={open}
      onOpenChange={onClose}
      className="dark"
      title={`💬 ${t(isHost ? texts.hostTitle : texts.askTitle)}`}
      footer={!isHost && <QuestionForm sessionId={sessionId} draft={draft} onDraftChange={setDraft} />}
    >
      {isHost ? <QuestionClusters sessionId={sessionId} /> : <AskedQuestions sessionId={sessionId} />}
    </Sheet>
  );
}
