import type { AuthError } from "@supabase/supabase-js";
import { explainFailure, type RefusalWords } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import { pickText } from "@/core/language/text";
import { resendTexts } from "./resendTexts";

/** To whom the codes were sent that have served here, also by the link beside them. Capitals make no other address. */
const usedUp = new Set<string>();

export const noteUsedUp = (recipient: string) => void usedUp.add(recipient.toLowerCase());

/** Whatever is sent brings a code that serves in place of the last one, also if the reply is lost. */
export async function noteSending<Reply extends { error: unknown }>(
  recipient: string,
  sending: Promise<Reply>,
) {
  const reply = await sending;
  if (!reply.error || failureCode(reply.error) === "NETWORK_ERROR") usedUp.delete(recipient.toLowerCase());
  return reply;
}

/** How long somebody has to wait who got a mail or text within the last minute. Of a used-up quota, nobody is told. */
const secondsToWait = ({ code, message }: AuthError) =>
  /^over_(email|sms)_send_rate_limit$/.test(code ?? "") && /after (\d+) seconds/.exec(message)?.[1];

/** Why the recipient has no code or link that holds. Null if they do: one was sent now, or within the last minute. */
export function explainUnsent(
  error: AuthError | null,
  recipient: string,
  words?: RefusalWords,
): string | null {
  if (!error) return null;
  const seconds = secondsToWait(error);
  if (!seconds) return explainFailure(error, words);
  return usedUp.has(recipient.toLowerCase()) ? pickText(resendTexts.usedUp(seconds)) : null;
}
