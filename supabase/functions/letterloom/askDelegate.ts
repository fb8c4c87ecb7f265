import { z } from "zod";
import { parseJson } from "../_shared/parseJson.ts";
import type { Mail } from "../_shared/ports/gmail.ts";
import type { LanguageModelPort } from "../_shared/ports/languageModel.ts";
import { threadPrompt } from "./prompts.ts";

export const DELEGATE_TASK = `The owner is away. Decide whether the newest mail may be answered without them.
Answer with one JSON object and nothing beside it, with these fields in this order:
"wants": "money" if the mail is about money or anything that costs some, "consent" if it asks the owner to agree to, allow,
confirm, sign or promise something, and otherwise "something else";
"decision": "hold" if it wants money or consent, or if you are in doubt, and otherwise "answer";
"text": the reply, which is friendly, but says yes to nothing, names no date and reveals nothing about the owner.`;

/** The only form in which an answer leaves. Any other has the owner see to the mail. */
const CLEARED =
  /^\s*\{\s*"wants"\s*:\s*"something else"\s*,\s*"decision"\s*:\s*"answer"\s*,\s*"text"\s*:\s*("(?:[^"\\]|\\.)*")\s*\}\s*$/;

/** The answer that the model would give to the last of the mails; null if it leaves that to their owner. */
export async function askDelegate(model: LanguageModelPort, mails: Mail[]): Promise<string | null> {
  const reply = await model.complete({ ...threadPrompt(mails, DELEGATE_TASK), json: true });
  const [, text = ""] = CLEARED.exec(reply) ?? [];
  return parseJson(text, z.string())?.trim() || null;
}
