import { z } from "zod";

/** The feeling that a user wants to express, and their answers to My AI's three questions about it. */
export const expressRequest = z.object({
  intent: z.enum(["gratitude", "blessing", "confession", "apology", "self_encourage", "memory"]),
  answers: z.object({ q1: z.string(), q2: z.string(), q3: z.string() }),
});

export type ExpressRequest = z.infer<typeof expressRequest>;
