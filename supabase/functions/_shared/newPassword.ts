/*
 * Bounds a new password below in characters and above in UTF-8 bytes, where "é" takes two.
 */
import { z } from "zod";
import { LONGEST_PASSWORD_BYTES } from "./catalogues/textLimits.ts";

export const newPassword = z
  .string()
  .min(6)
  .refine(
    (text) => new TextEncoder().encode(text).length <= LONGEST_PASSWORD_BYTES,
    `A password holds ${LONGEST_PASSWORD_BYTES} bytes`,
  );
