import { z } from "zod";
import { publicFunction, userFunction } from "../_shared/serverFunction.ts";

const input = z.object({ zumi_number: z.string().max(32) });

/** Numbers are issued in order, so without a limit a caller could read the name behind each of them. */
const rateLimit = { calls: 300, seconds: 86_400 };

type Person = {
  user_id: string;
  zumi_number: string;
  display_name: string | null;
  avatar_url: string | null;
};

export const findPerson = userFunction({
  name: "find-person",
  input,
  rateLimit,
  async handle({ input: { zumi_number }, sql }) {
    const [person = null] = await sql<Person[]>`
      select user_id, zumi_number, display_name, avatar_url from private.people where zumi_number = ${zumi_number}`;
    return { person };
  },
});

/** What a visitor is told of whoever invited them. */
export const inviterName = publicFunction({
  name: "inviter-name",
  input,
  rateLimit,
  async handle({ input: { zumi_number }, sql }) {
    const [inviter = null] = await sql<{ display_name: string | null }[]>`
      select display_name from private.people where zumi_number = ${zumi_number}`;
    return { inviter };
  },
});
