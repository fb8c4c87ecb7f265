import type { Intent } from "./intents.ts";
import { readingsOf } from "./readings.ts";
import { accountRules } from "./rules/account.ts";
import { adminRules } from "./rules/admin.ts";
import { assetRules } from "./rules/assets.ts";
import { creationRules } from "./rules/creation.ts";
import { documentRules } from "./rules/documents.ts";
import { feelingRules } from "./rules/feelings.ts";
import { introductionRules } from "./rules/introduction.ts";
import { numberMarketRules } from "./rules/numberMarket.ts";
import { pageRules } from "./rules/pages.ts";
import { settingRules } from "./rules/settings.ts";
import type { Utterance } from "./utterance.ts";

/** Requests are short. The bound also keeps a long text from costing the patterns much time. */
const LONGEST_REQUEST = 300;

/** The first rule that answers wins. */
const RULES = [
  ...settingRules,
  ...accountRules,
  ...adminRules,
  ...documentRules,
  ...introductionRules,
  ...pageRules,
  ...assetRules,
  ...numberMarketRules,
  ...feelingRules,
  ...creationRules,
];

/** Null for ordinary talk. */
export function recognise(utterance: Utterance): Intent | null {
  if (utterance.words.length > LONGEST_REQUEST) return null;
  for (const words of readingsOf(utterance.words)) {
    for (const rule of RULES) {
      const intent = rule({ ...utterance, words });
      if (intent) return intent;
    }
  }
  return null;
}
