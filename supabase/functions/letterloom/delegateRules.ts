import { bareAddress, type Mail } from "../_shared/ports/gmail.ts";
import { isFromMachine } from "./classification.ts";

export type DelegateRules = {
  enabled_at: Date;
  cap_usd: number;
  forbidden_keywords: string[];
  blacklist_contacts: string[];
  own_addresses: string[];
};

const SCALES: Record<string, number> = {
  k: 1e3,
  thousand: 1e3,
  千: 1e3,
  万: 1e4,
  m: 1e6,
  million: 1e6,
  亿: 1e8,
  billion: 1e9,
};
const CURRENCY = "[$€£¥]|usd|eur|gbp|cny|rmb|dollar|pound|yuan|quon|美元|美金|人民币|元|块";
const FIGURE = String.raw`(\d[\d,]{0,20}(?:\.\d{1,4})?) ?(${Object.keys(SCALES).join("|")})?`;
const AMOUNT = new RegExp(`(?:${CURRENCY}) ?${FIGURE}(?![a-z])|${FIGURE} ?(?:${CURRENCY})`, "g");

/** The sums of money in a lower-cased text. Every currency counts at its face value. */
const amountsIn = (text: string) =>
  Array.from(text.matchAll(AMOUNT), (match) => {
    const [figure = "", scale = ""] = match.slice(1).filter(Boolean);
    return Number(figure.replaceAll(",", "")) * (SCALES[scale] ?? 1);
  });

const folded = (text: string) => text.normalize("NFKC").toLowerCase();

/** Whether the delegate may answer the thread's last mail. Keywords and sums count wherever in it they stand. */
export function mayAnswer(mails: Mail[], rules: DelegateRules) {
  const last = mails.at(-1);
  const sender = last && bareAddress(last.from);
  if (!sender || last.isOutgoing || isFromMachine(last) || last.receivedAt < rules.enabled_at) return false;
  if ([...rules.blacklist_contacts, ...rules.own_addresses].includes(sender)) return false;

  const text = folded(mails.map((mail) => `${mail.subject}\n${mail.text}`).join("\n"));
  return (
    !rules.forbidden_keywords.some((keyword) => text.includes(folded(keyword))) &&
    amountsIn(text).every((amount) => amount <= rules.cap_usd)
  );
}
