import { isTraditional } from "../_shared/catalogues/simplified.ts";
import type { Mail } from "../_shared/ports/gmail.ts";
import type { LanguageModelPort } from "../_shared/ports/languageModel.ts";
import { threadPrompt } from "./prompts.ts";

/**
 * All that the delegate ever says. A model that wrote the answer itself could be talked into anything by the mail: into
 * lending a car, or telling that nobody is at home.
 */
const ANSWERS = {
  thanks: { en: "Thank you for your kind words!", zh: "谢谢你的心意！", hant: "謝謝你的心意！" },
  news: { en: "Thank you for letting me know.", zh: "收到，谢谢你告诉我。", hant: "收到，謝謝你告訴我。" },
  sorrow: {
    en: "I am sorry to hear that.",
    zh: "听到这个消息，我很难过。",
    hant: "聽到這個消息，我很難過。",
  },
  other: { en: "Thank you for your mail.", zh: "谢谢你的来信。", hant: "謝謝你的來信。" },
};
/** Some mails take any answer for a yes. */
const CLOSING = {
  en: "My assistant is answering for me. I will read your mail myself, and nothing is decided until I write to you.",
  zh: "这是我的助理代为回复。我会亲自看你的邮件，在我本人回信之前，一切都还没有决定。",
  hant: "這是我的助理代為回覆。我會親自看你的郵件，在我本人回信之前，一切都還沒有決定。",
};

export const DELEGATE_TASK = `The owner is away. Decide whether the newest mail may be answered without them.
Answer with one JSON object and nothing beside it, with these fields in this order:
"wants": "money" if the mail is about money or anything that costs some, "consent" if it asks the owner to agree to, allow,
confirm, sign or promise something, and otherwise "something else";
"decision": "hold" if it wants money or consent, if somebody may be in danger or needs the owner at once, if its writer
wants no answers from an assistant, or if you are in doubt, and otherwise "answer";
"reply": "thanks" for kind words or wishes, "news" for something that the owner should know, "sorrow" for bad news, and
otherwise "other".`;

/** The only form in which an answer leaves. Any other has the owner see to the mail. */
const CLEARED = new RegExp(
  `^\\s*\\{\\s*"wants"\\s*:\\s*"something else"\\s*,\\s*"decision"\\s*:\\s*"answer"\\s*,\\s*"reply"\\s*:\\s*"(${Object.keys(ANSWERS).join("|")})"\\s*\\}\\s*$`,
);

const count = (text: string, letters: RegExp) => text.match(letters)?.length ?? 0;
/** A name in Chinese below an English mail does not make it one, nor an address below a Chinese mail the reverse. */
const isInChinese = (text: string) =>
  !/[\p{Script=Hiragana}\p{Script=Katakana}]/u.test(text) &&
  count(text, /\p{Script=Han}/gu) * 4 > count(text, /\p{Script=Latin}/gu);

function languageOf(text = "") {
  if (!isInChinese(text)) return "en";
  return isTraditional(text) ? "hant" : "zh";
}

/** The answer that the model has chosen for the last of the mails; null if it leaves that to their owner. */
export async function askDelegate(model: LanguageModelPort, mails: Mail[]): Promise<string | null> {
  const reply = await model.complete({ ...threadPrompt(mails, DELEGATE_TASK), json: true });
  const choice = CLEARED.exec(reply)?.[1] as keyof typeof ANSWERS | undefined;
  const language = languageOf(mails.at(-1)?.text);
  return choice ? `${ANSWERS[choice][language]}\n\n${CLOSING[language]}` : null;
}
