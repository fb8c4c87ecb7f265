import { bareAddress, type Mail } from "../_shared/ports/gmail.ts";
import { ASKS_CONSENT, GIVES_CONSENT } from "./askingWords.ts";
import { isFromMachine } from "./classification.ts";
import { staysWithin } from "./sums.ts";

/** What the owner has the delegate heed in a mail that it may answer: a row of `private.delegate_terms`. */
export type DelegateTerms = {
  cap_usd: number;
  forbidden_keywords: string[];
  blacklist_contacts: string[];
  own_addresses: string[];
};

/** Reading ten megabytes would hold up everybody's mail. */
const LONGEST_READ = 100_000;

const folded = (text: string) =>
  text
    .normalize("NFKC")
    .replace(/\p{Cf}/gu, "")
    .toLowerCase();

/** Whether the thread's last mail keeps to the terms. What stands in the mails before it counts as well. */
export function keepsTo(rules: DelegateTerms, mails: Mail[]) {
  const last = mails.at(-1);
  const sender = last && bareAddress(last.from);
  if (!sender || last.isOutgoing || isFromMachine(last)) return false;
  if (last.replyTo.some((address) => address !== sender)) return false;
  if ([...rules.blacklist_contacts, ...rules.own_addresses].includes(sender)) return false;

  if (mails.some(({ shown }) => shown === null)) return false;
  const text = mails.map(({ subject, shown }) => `${subject}\n${shown}`).join("\n");
  if (text.length > LONGEST_READ) return false;
  const readable = folded(text);
  return (
    !rules.forbidden_keywords.some((keyword) => readable.includes(folded(keyword))) &&
    !ASKS_CONSENT.test(readable) &&
    staysWithin(rules.cap_usd, text)
  );
}

const LONGEST_ANSWER = 1000;
/** A figure, an address, or what belongs to the model's own task. */
const OUT_OF_PLACE = /[\p{N}<>{}[\]]|https?:|www\.|\bhold\b|\bthe owner\b/iu;
/** So much of an answer, without its blanks and marks, repeats a mail only if that has dictated it. */
const DICTATED =
  /(?=((?:\p{Script=Han}|\p{Script=Hangul}|\p{Script=Hiragana}|\p{Script=Katakana}){6}|\p{L}{14}))/gu;

const lettersOf = (text: string) => folded(text).replace(/[^\p{L}]+/gu, "");

/** Whether an answer gives away nothing of its owner's, also where the model has obeyed the mail. */
export function commitsToNothing(answer: string, mails: Mail[]) {
  if (answer.length > LONGEST_ANSWER || OUT_OF_PLACE.test(answer)) return false;
  if (ASKS_CONSENT.test(answer) || GIVES_CONSENT.test(answer) || !staysWithin(0, answer)) return false;
  const read = lettersOf(mails.map(({ subject, text }) => subject + text).join(""));
  return ![...lettersOf(answer).matchAll(DICTATED)].some(([, letters = ""]) => read.includes(letters));
}
