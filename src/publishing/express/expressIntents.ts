import * as z from "zod/mini";
import type { Text } from "@/core/language/text";
import { EXPRESS_INTENT_LABELS } from "../../../supabase/functions/_shared/catalogues/expressLabels";

export const expressIntent = z.enum([
  "gratitude",
  "blessing",
  "confession",
  "apology",
  "self_encourage",
  "memory",
]);

/** A feeling that My AI helps to express with a gift video. */
export type ExpressIntent = z.infer<typeof expressIntent>;

/** What a tapped option says. It starts the conversation about that feeling. */
export const wishToExpress = ({ en, zh }: Text): Text => ({
  en: `I want to express ${en.toLowerCase()}`,
  zh: `我想表达${zh}`,
});

/** Its Chinese words do so wherever they stand in a text. */
export const EXPRESS_TRIGGER_PATTERN = new RegExp(
  `我想表达(${Object.values(EXPRESS_INTENT_LABELS)
    .map(({ zh }) => zh)
    .join("|")})`,
);

export const expressAnswers = z.partial(z.object({ q1: z.string(), q2: z.string(), q3: z.string() }));

export const expressRequest = z.object({ intent: expressIntent, answers: expressAnswers });

export type ExpressRequest = z.infer<typeof expressRequest>;
