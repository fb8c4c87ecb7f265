import { bareAddress } from "../_shared/catalogues/bareAddress.ts";
import { helpInCrisis } from "../_shared/catalogues/crisis.ts";
import { toSimplified } from "../_shared/catalogues/simplified.ts";
import type { Mail } from "../_shared/ports/gmail.ts";
import { ASKS_CONSENT } from "./askingWords.ts";
import { isFromMachine } from "./classification.ts";
import { asSeen, staysWithin } from "./sums.ts";

/** What the owner has the delegate heed in a mail that it may answer: a row of `private.delegate_terms`. */
export type DelegateTerms = {
  cap_usd: number;
  forbidden_keywords: string[];
  blacklist_contacts: string[];
  own_addresses: string[];
};

/** Reading ten megabytes would hold up everybody's mail. */
const LONGEST_READ = 100_000;

/** In one line: plain mails break theirs anywhere, also within a phrase. */
const folded = (text: string) => asSeen(text).toLowerCase().replace(/\s+/g, " ");

/** Whoever types "lawsuit, refund" as one keyword means either. */
const wordsOf = (keyword: string) =>
  folded(keyword)
    .split(/ ?[,;、] ?/)
    .filter((word) => word.trim());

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
  const simplified = toSimplified(readable);
  return (
    // Whoever speaks of ending their life needs the owner, and no thanks from a machine.
    !helpInCrisis(text) &&
    !rules.forbidden_keywords.flatMap(wordsOf).some((word) => simplified.includes(toSimplified(word))) &&
    !ASKS_CONSENT.test(readable) &&
    staysWithin(rules.cap_usd, text)
  );
}
