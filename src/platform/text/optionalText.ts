import * as z from "zod/mini";

/** A field of stored or foreign JSON: anything but a text counts as missing, and does not fail the whole. */
export const optionalText = z.catch(z.optional(z.string()), undefined);
