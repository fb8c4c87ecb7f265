import type { Cue } from "./cue.ts";
import type { Intent } from "./intents.ts";
import type { Slot, SlotValue } from "./slots.ts";
import type { Utterance } from "./utterance.ts";

export type Slots = Partial<Record<string, SlotValue>>;

/** All that is known of one request. The rules, the language model's prompt and the tests read it. */
export interface Description {
  name: string;
  /** Completes "The user wants to …", for the language model. */
  about: string;
  examples: [en: string, zh: string];
  slots?: Record<string, Slot>;
  cues: Cue[];
  /** Kept from the language model, as when its card starts paid work unasked and a guess is not enough. */
  byRulesOnly?: boolean;
  /** The request whose sentences are like these, if they were not learned apart. */
  likeness?: string;
  /** Null when the slots show that it is not this request after all. */
  answer(slots: Slots, utterance: Utterance): Intent | null;
}

/** Answers with the slots for which `fill` has a value. */
export function answerWith(
  description: Description,
  utterance: Utterance,
  fill: (slot: Slot, name: string) => SlotValue | undefined,
): Intent | null {
  const filled = Object.entries(description.slots ?? {})
    .map(([name, slot]) => [name, fill(slot, name)])
    .filter(([, value]) => value !== undefined);
  return description.answer(Object.fromEntries(filled), utterance);
}
