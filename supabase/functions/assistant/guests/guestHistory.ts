/*
 * Lets a guest's device read or delete the turns stored under its key. Both handlers pass only the
 * key on to guestTurns.ts, which looks rows up by the key's digest.
 */
import { z } from "zod";
import { publicFunction } from "../../_shared/serverFunction.ts";
import { deleteGuestTurns, guestKey, readGuestTurns } from "./guestTurns.ts";

const input = z.object({
  guest_key: guestKey,
  /** Like devices share it, so it opens no history. */
  fingerprint: z.string().optional(),
});
const rateLimit = { calls: 60, seconds: 60 };

type StoredTurn = { role: "user" | "assistant"; content: string };

export const guestHistoryFetch = publicFunction({
  name: "guest-history-fetch",
  input,
  rateLimit,
  async handle({ input: { guest_key }, sql }) {
    // Each stored row holds a question with its answer and becomes two messages, so three rows
    // give six, oldest first.
    const messages = (await readGuestTurns(sql, guest_key)).flatMap(({ question, answer }): StoredTurn[] => [
      { role: "user", content: question },
      { role: "assistant", content: answer },
    ]);
    // An answer that was nothing but an intent tag is stored empty, and would otherwise show as a
    // blank message.
    return { messages: messages.filter(({ content }) => content) };
  },
});

/** The count of turns stays as it is. */
export const guestHistoryDelete = publicFunction({
  name: "guest-history-delete",
  input: input.extend({ all: z.literal(true).optional() }),
  rateLimit,
  async handle({ input: { guest_key }, sql }) {
    // A key without stored turns deletes nothing and still gets ok.
    await deleteGuestTurns(sql, guest_key);
    return { ok: true };
  },
});
