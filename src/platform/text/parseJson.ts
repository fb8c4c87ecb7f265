import type * as z from "zod/mini";

/** Null for a text that is missing, is not JSON or does not fit the schema. */
export function parseJson<T>(text: string | null, schema: z.ZodMiniType<T>): T | null {
  try {
    return text === null ? null : schema.parse(JSON.parse(text));
  } catch {
    return null;
  }
}
