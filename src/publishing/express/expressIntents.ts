import * as z from "zod/mini";

export const expressIntent = z.enum([
  "gratitude",
  "blessing",
  "confession",
  "apology",
  "self_encourage",
  "memory",
]);

/** A feeling that My AI helps to express with a gift video. All its texts are Chinese only. */
export type ExpressIntent = z.infer<typeof expressIntent>;

/** Also the words that start the flow in the chat. */
export const EXPRESS_INTENT_LABELS: Record<ExpressIntent, string> = {
  gratitude: "感谢",
  blessing: "祝福",
  confession: "告白",
  apology: "道歉",
  self_encourage: "鼓励自己",
  memory: "回忆",
};

export const expressAnswers = z.partial(z.object({ q1: z.string(), q2: z.string(), q3: z.string() }));

export const expressRequest = z.object({ intent: expressIntent, answers: expressAnswers });

export type ExpressRequest = z.infer<typeof expressRequest>;
