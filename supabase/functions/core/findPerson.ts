import { z } from "zod";
import { enforceRateLimit } from "../_shared/rateLimit.ts";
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
  // A visitor's holds for each network, and one can have thousands of those.
  rateLimit: { calls: 300, seconds: 86_400 },
  async handle({ input: { zumi_number }, sql, user, address }) {
    if (!user) {
      const [{ neighbourhood }] = await sql<[{ neighbourhood: string }]>`
        select private.neighbourhood_of(${address}) as neighbourhood`;
      await enforceRateLimit(sql, `find-person:near:${neighbourhood}`, { calls: 3000, seconds: 86_400 });
    }
    const [person = null] = await sql<Person[]>`
      select user_id, zumi_number, display_name, avatar_url from private.people
      where zumi_number = ${zumi_number} and not private.has_blocked(user_id, ${user?.id ?? null})`;
    return { person };
  },
});
