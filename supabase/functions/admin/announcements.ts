import { z } from "zod";
import { LONGEST_ANNOUNCEMENT } from "../_shared/catalogues/textLimits.ts";
import { deedKey } from "../_shared/deedKey.ts";
import { onceInside } from "../_shared/onceInside.ts";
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
  module: "announcements",
  input: z.union([
    z.object({ create: announcement, publish: z.boolean(), idempotency_key: deedKey }),
    z.object({ id: z.guid(), publish: z.literal(true) }),
  ]),
  async handle({ sql, user, input }) {
    if ("id" in input) {
      await sql`select private.publish_announcement(${user.id}, ${input.id})`;
      return { ok: true, id: input.id };
    }
    return onceInside(
      { sql, user },
      {
        key: input.idempotency_key,
        terms: `announcement ${input.create.title}`,
        async act(tx) {
          const [{ id }] = await tx<[{ id: string }]>`
            select private.draft_announcement(${user.id}, ${tx.json(input.create)}) as id`;
          if (input.publish) await tx`select private.publish_announcement(${user.id}, ${id})`;
          return { ok: true, id };
        },
      },
    );
  },
});

export const announcementRevoke = operatorFunction({
  name: "announcement-revoke",
  module: "announcements",
  input: z.object({ id: z.guid() }),
  async handle({ sql, user, input }) {
    await sql`select private.revoke_announcement(${user.id}, ${input.id})`;
    return { ok: true };
  },
});
