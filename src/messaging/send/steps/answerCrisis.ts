import { helpInCrisis } from "../../../../supabase/functions/_shared/catalogues/crisis";
import { reply, type Send } from "../sendContext";

/** Whoever may want to die is given the hotlines, whatever else is going on in the chat. */
export async function answerCrisis(send: Send): Promise<boolean> {
  const help = helpInCrisis(send.text);
  if (help) await reply(send, help, { crisis_triggered: true });
  return help !== null;
}
