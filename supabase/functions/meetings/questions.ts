import { z } from "zod";
import { LONGEST_MEETING } from "../_shared/catalogues/textLimits.ts";
import { digest } from "../_shared/digest.ts";
import { userFunction } from "../_shared/serverFunction.ts";

/** The same for questions that differ only in case, width, spacing and punctuation. */
function likeness(question: string) {
  const words = question
    .normalize("NFKC")
    .toLowerCase()
    .replace(/[\s\p{P}]/gu, "");
  return digest(words || question);
}

export const submitQuestion = userFunction({
  name: "qa-submit",
  input: z.object({ session_id: z.guid(), question: z.string().trim().min(2).max(LONGEST_MEETING.question) }),
  rateLimit: { calls: 10, seconds: 60 },
  async handle({ input: { session_id, question }, sql, user }) {
    const [asked] = await sql<[{ cluster_count: number }]>`
      select private.ask_question(${user.id}, ${session_id}, ${question}, ${await likeness(question)}) as cluster_count`;
    return asked;
  },
});

export const promoteQuestion = userFunction({
  name: "qa-promote",
  input: z.object({ cluster_id: z.guid() }),
  rateLimit: { calls: 30, seconds: 60 },
  async handle({ input, sql, user }) {
    await sql`select private.promote_question(${user.id}, ${input.cluster_id})`;
    return { ok: true };
  },
});
