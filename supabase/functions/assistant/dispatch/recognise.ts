import { clauseWith } from "./cue.ts";
import { answerWith, type Description } from "./description.ts";
import type { Intent } from "./intents.ts";
import { accountQuestions } from "./rules/account.ts";
import { administration } from "./rules/admin.ts";
import { assetActions } from "./rules/assets.ts";
import { creations } from "./rules/creation.ts";
import { documents } from "./rules/documents.ts";
import { feelings } from "./rules/feelings.ts";
import { introduction } from "./rules/introduction.ts";
import { numberMarket } from "./rules/numberMarket.ts";
import { pages } from "./rules/pages.ts";
import { settings } from "./rules/settings.ts";
import type { Utterance } from "./utterance.ts";

/** Requests are short. The bound also keeps a long text from costing the patterns much time. */
export const LONGEST_REQUEST = 300;

/** Everything that My AI can be asked for. The first that answers wins. */
export const DESCRIPTIONS: Description[] = [
  ...settings,
  ...accountQuestions,
  ...administration,
  ...documents,
  introduction,
  ...assetActions,
  ...pages,
  ...numberMarket,
  feelings,
  ...creations,
];

/** A cue that names its deed comes before any that guesses it. */
const ATTEMPTS = [false, true].flatMap((guesses) =>
  DESCRIPTIONS.map((description) => ({
    description,
    cues: description.cues.filter(({ anyDeed = false }) => anyDeed === guesses),
  })),
);

/** Null for ordinary talk. */
export function recognise(utterance: Utterance): Intent | null {
  const { words } = utterance;
  if (words.length > LONGEST_REQUEST) return null;
  for (const { description, cues } of ATTEMPTS) {
    const clause = clauseWith(cues, utterance);
    const intent = clause && answerWith(description, utterance, (slot) => slot.find({ words, clause }));
    if (intent) return intent;
  }
  return null;
}
