import * as z from "zod/mini";

const optionalText = z.catch(z.optional(z.string()), undefined);

/** Loose, because a result is stored whole and each card reads fields of its own. */
export const intentResultSchema = z.looseObject({
  intent: optionalText,
  result_type: optionalText,
  result: z.catch(z.optional(z.record(z.string(), z.unknown())), undefined),
});

export type IntentResult = z.infer<typeof intentResultSchema>;

/** The result stored in a chat message of kind "intent"; null when it cannot be read. */
export function parseIntentResult(content: string | null): IntentResult | null {
  try {
    return intentResultSchema.parse(JSON.parse(content || "{}"));
  } catch {
    return null;
  }
}
