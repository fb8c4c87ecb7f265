import { z } from "zod";

/** bcrypt reads no further, so whatever followed would not count. A Chinese character takes three. */
const MAX_BYTES = 72;

export const newPassword = z
  .string()
  .min(6)
  .refine(
    (text) => new TextEncoder().encode(text).length <= MAX_BYTES,
    `A password holds ${MAX_BYTES} bytes`,
  );
