import type { z } from "zod";

/** Null for a text that is not JSON of this shape, as a language model's reply may always be. */
export function parseJson<Value>(text: string, schema: z.ZodType<Value>): Value | null {
  try {
    return schema.parse(JSON.parse(text));
  } catch {
    return null;
  }
}
