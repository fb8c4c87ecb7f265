import { useMutation } from "@tanstack/react-query";
import { Globe } from "lucide-react";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { refreshSession } from "../room/useActivitySession";
import type { ActivitySession } from "../session/session";
import { toggleSession } from "./api";
import { textRule, texts } from "./texts";

export function TranslationSwitch({
  session,
  isListening,
}: {
  session: ActivitySession;
  isListening: boolean;
}) {
  const t = useText(textRule);
  const isOn = session.translation_enabled;
  const toggle = useMutation({
    mutationFn: () => toggleSession(session.id, !isOn),
    onSuccess: () => refreshSession(session.id),
    onError: (error) => toast.error(t(texts.switchFailed), { description: explainFailure(error) }),
  });
  return (
    <Button
      variant={isOn ? "soft" : "secondary"}
      size="sm"
      icon={Globe}
      aria-pressed={isOn}
      disabled={toggle.isPending}
      onClick={() => toggle.mutate()}
    >
      {t(texts.translation)}
      {isOn && <span aria-hidden>{isListening ? "·●" : "·on"}</span>}
    </Button>
  );
}
