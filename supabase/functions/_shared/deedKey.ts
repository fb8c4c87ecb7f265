import { z } from "zod";

/**
 * The input field under which the client's `useDeed` sends its key, for `private.begin_deed`. Each call without one is a
 * deed of its own.
 */
export const deedKey = z
  .string()
  .min(1)
  .max(200)
  .default(() => crypto.randomUUID());
