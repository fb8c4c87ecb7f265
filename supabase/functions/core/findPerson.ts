import { z } from "zod";
import { publicFunction } from "../_shared/serverFunction.ts";

type Person = {
  user_id: string;
  zumi_number: string;
  display_name: string | null;
  avatar_url: string | null;
};

/** Who goes by a number. Visitors ask too: about whoever invited them, or whose code they scanned. */
export const findPerson = publicFunction({
  name: "find-person",
  whileHeld: "Only reads.",
  input: z.object({
    zumi_number: z.string().max(32),
    /** When the text was written that names the number: it means whoever went by it then. */
    written_at: z.iso.datetime({ offset: true }).optional(),
  }),
  // Numbers are issued in order, so without a limit a caller could read the name behind each of them.
  rateLimit: { calls: 300, seconds: 86_400, visitors: 600 },
  async handle({ input: { zumi_number, written_at }, sql, user }) {
    const caller = user?.id ?? null;
    const isNumbers = sql`zumi_number = ${zumi_number}`;
    // A number is also given up to shake somebody off, so the new one is only for those whom its owner has met.
    const isMeant = written_at
      ? sql`user_id = private.person_meant(${zumi_number}, ${written_at}) and (
          ${isNumbers} or ${user !== null} and private.has_met(${caller}, user_id))`
      : isNumbers;
    const [person = null] = await sql<Person[]>`
      select user_id, zumi_number, display_name, avatar_url from private.people
      where ${isMeant} and not private.has_blocked(user_id, ${caller})`;
    // From then on, the caller can reach them by their id.
    if (person && user) await sql`select private.note_people_shown(${user.id}, ${[person.user_id]}::uuid[])`;
    return { person };
  },
});
