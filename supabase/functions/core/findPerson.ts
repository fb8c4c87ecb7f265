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
  input: z.object({ zumi_number: z.string().max(32) }),
  // Numbers are issued in order, so without a limit a caller could read the name behind each of them.
  rateLimit: { calls: 300, seconds: 86_400, visitors: 600 },
  async handle({ input: { zumi_number }, sql, user }) {
    const [person = null] = await sql<Person[]>`
      select user_id, zumi_number, display_name, avatar_url from private.people
      where zumi_number = ${zumi_number} and not private.has_blocked(user_id, ${user?.id ?? null})`;
    // From then on, the caller can reach them by their id.
    if (person && user) await sql`select private.note_people_shown(${user.id}, ${[person.user_id]}::uuid[])`;
    return { person };
  },
});
