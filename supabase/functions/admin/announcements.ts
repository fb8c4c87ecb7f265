import { z } from "zod";
import { LONGEST_ANNOUNCEMENT } from "../_shared/catalogues/textLimits.ts";
import { countryCode } from "./countryCode.ts";
import { operatorFunction } from "./operatorFunction.ts";

const announcement = z.object({
  title: z.string().trim().min(1).max(LONGEST_ANNOUNCEMENT.title),
  body: z.string().trim().min(1).max(LONGEST_ANNOUNCEMENT.body),
  severity: z.enum(["info", "warning", "urgent", "legal"]).default("info"),
  target_filter: z.object({
    all: z.literal(true).optional(),
    country_codes: z.array(countryCode).max(300).optional(),
    vip_min: z.string().trim().toLowerCase().max(20).optional(),
  }),
  ends_at: z.iso.datetime({ offset: true }).nullish(),
});

export const announcementPublish = operatorFunction({
  name: "announcement-publish",
  input: z.union([
    z.object({ create: announcement, publish: z.boolean() }),
    z.object({ id: z.guid(), publish: z.literal(true) }),
  ]),
  async handle({ sql, user, input }) {
    // One statement, so that a refused publication leaves no draft behind.
    const draft =
      "id" in input ? input.id : sql`private.draft_announcement(${user.id}, ${sql.json(input.create)})`;
    const [{ id }] = await sql<[{ id: string }]>`
      select ${input.publish ? sql`private.publish_announcement(${user.id}, ${draft})` : draft} as id`;
    return { ok: true, id };
  },
});

export const announcementRevoke = operatorFunction({
  name: "announcement-revoke",
  input: z.object({ id: z.guid() }),
  async handle({ sql, user, input }) {
    await sql`select private.revoke_announcement(${user.id}, ${input.id})`;
    return { ok: true };
  },
});
