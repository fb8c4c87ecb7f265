import { z } from "zod";
import { lengthOf } from "../_shared/catalogues/lengthOf.ts";
import { LONGEST } from "../_shared/catalogues/textLimits.ts";
import { deedFunction } from "../_shared/deedFunction.ts";
import { okFalse, Refusal } from "../_shared/Refusal.ts";
import { publicFunction } from "../_shared/serverFunction.ts";
import { readAnswers } from "./knowledge.ts";

const longest = LONGEST.pageant_contestants;

const isLine = (text: string, most: number) => text !== "" && lengthOf(text) <= most;

export const registerContestant = deedFunction({
  name: "pageant-contestant-register",
  // The bounds are the handler's to check, so that the wizard can say which one was passed.
  input: z.object({
    event_slug: z.string(),
    display_name: z.string().trim(),
    country_code: z.string().trim(),
    contestant_number: z.number(),
    bio: z.string().trim().nullish(),
    knowledge_base_id: z.guid().nullable().default(null),
  }),
  rateLimit: { calls: 30, seconds: 600 },
  refusalForm: ({ code, message, details }) => ({
    ok: false,
    error: code,
    message,
    missing: code === "requirements_missing" ? String(details).split(",") : undefined,
  }),
  async handle({ input, sql, user }) {
    const { event_slug, display_name, country_code, contestant_number: number, bio } = input;
    if (!Number.isInteger(number) || number < 1 || number > 200) throw new Refusal("invalid_number");
    const isWithinBounds =
      isLine(display_name, longest.display_name) &&
      isLine(country_code, longest.country_code) &&
      lengthOf(bio ?? "") <= longest.bio;
    if (!isWithinBounds) throw new Refusal("invalid_field_length");
    await sql`
      select private.register_pageant_contestant(
        ${user.id}, ${event_slug}, ${display_name}, ${country_code}, ${number}, ${bio || null}, ${input.knowledge_base_id})`;
    return { ok: true };
  },
});

type Found = { knowledge_base_id: string | null; event: object; contestant: object; avatar: object | null };

export const publicContestant = publicFunction({
  name: "pageant-contestant-public",
  whileHeld: "Only reads.",
  format: "query",
  input: z.object({ slug: z.string(), number: z.string() }),
  refusalForm: okFalse,
  async handle({ input: { slug, number }, sql }) {
    const [found] = await sql<Found[]>`
      select
        knowledge_base_id,
        json_build_object(
          'id', event.id, 'name', event.name, 'status', event.status, 'voting_ends_at', event.voting_ends_at,
          'theme_config', event.theme_config) as event,
        json_build_object(
          'id', contestant.id, 'display_name', display_name, 'country_code', country_code,
          'contestant_number', contestant_number, 'bio', bio, 'status', contestant.status,
          'total_votes', total_votes, 'total_engagement_points', total_engagement_points) as contestant,
        (select json_build_object('full_url', full_url) from my_ai_avatars where id = avatar_id and is_active) as avatar
      from pageant_contestants contestant join pageant_events event on event.id = contestant.event_id
      where event.slug = ${slug} and contestant_number::text = ${number} and contestant.status <> 'pending'`;
    if (!found) throw new Refusal("contestant_not_found");

    const { knowledge_base_id, ...page } = found;
    return { ok: true, ...page, kb_items: await readAnswers(sql, knowledge_base_id) };
  },
});
