import { bareAddress, type Mail } from "../_shared/ports/gmail.ts";
import { isFromMachine } from "./classification.ts";
import { staysWithin } from "./sums.ts";

export type DelegateRules = {
  enabled_at: Date;
  cap_usd: number;
  forbidden_keywords: string[];
  blacklist_contacts: string[];
  own_addresses: string[];
};

/** Reading ten megabytes would hold up everybody's mail. */
const LONGEST_READ = 100_000;

const folded = (text: string) => text.normalize("NFKC").toLowerCase();

/** Whether the delegate may answer the thread's last mail. Keywords and sums count wherever in it they stand. */
export function mayAnswer(mails: Mail[], rules: DelegateRules) {
  const last = mails.at(-1);
  const sender = last && bareAddress(last.from);
  if (!sender || last.isOutgoing || isFromMachine(last) || last.receivedAt < rules.enabled_at) return false;
  if ([...rules.blacklist_contacts, ...rules.own_addresses].includes(sender)) return false;

  const text = mails.map((mail) => `${mail.subject}\n${mail.text}`).join("\n");
  if (text.length > LONGEST_READ) return false;
  const readable = folded(text);
  return (
    !rules.forbidden_keywords.some((keyword) => readable.includes(folded(keyword))) &&
    staysWithin(rules.cap_usd, text)
  );
}
