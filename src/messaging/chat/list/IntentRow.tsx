import { parseIntentResult } from "@/assistant/intents/intentResult";
import { Card } from "@/ui/Card";
import type { RowProps } from "./OrdinaryRow";

/** The frame of an intent's result card. What the card reports goes into the chat as a "system" message. */
export function IntentRow({ message }: RowProps) {
  const result = parseIntentResult(message.content);
  if (!result) return null;
  return <Card className="w-fit max-w-[85%]">{result.intent}</Card>;
}
