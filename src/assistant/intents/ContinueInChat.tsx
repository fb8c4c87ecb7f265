/*
 * Shows a card whose button opens the My AI chat, and also opens it unasked when the result has
 * just arrived. That first attempt carries the user's text along. If it fails, the text is kept in
 * state and the button's next press takes it; before any failure the button opens the chat without
 * a text.
 */
import { MessageCircle } from "lucide-react";
import { useEffect, useEffectEvent, useState } from "react";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { explainFailure } from "@/core/backend/explainFailure";
import { openMyAIChat } from "@/core/chat/myAIChat";
import { claimArrival } from "@/core/intents/arrivals";
import { IntentCard } from "@/core/intents/IntentCard";
import { firstText, type IntentResult } from "@/core/intents/intentResult";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { useNavigate } from "@/ui/frame/useNavigate";
import { texts } from "./texts";

/** Stands in for a card that works only in the My AI chat, and takes the request there. */
export function ContinueInChat({ result }: { result: IntentResult }) {
  const t = useText();
  const navigate = useNavigate();
  const [busy, run] = useExclusive();
  /** The text, until it has been taken there. */
  const [waiting, setWaiting] = useState<string>();

  const open = (text: string | undefined) =>
    run(() =>
      openMyAIChat(navigate, text).catch((error) => {
        setWaiting(text);
        toast.error(explainFailure(error));
      }),
    );
  // Without a claim the `&&` stops here, so a result that is merely drawn again does not pull the
  // user into the chat.
  const openOnArrival = useEffectEvent(() => claimArrival(result) && open(firstText(result, "user_text")));
  useEffect(() => void openOnArrival(), []);

  return (
    <IntentCard>
      <p>{t(texts.continuesInChat)}</p>
      <Button variant="soft" icon={MessageCircle} block disabled={busy} onClick={() => open(waiting)}>
        {t(texts.openChat)}
      </Button>
    </IntentCard>
  );
}
