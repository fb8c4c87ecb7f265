import * as z from "zod/mini";
import type { Text } from "@/core/language/text";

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

export const expressAnswers = z.partial(z.object({ q1: z.string(), q2: z.string(), q3: z.string() }));

export const expressRequest = z.object({ intent: expressIntent, answers: expressAnswers });

export type ExpressRequest = z.infer<typeof expressRequest>;
