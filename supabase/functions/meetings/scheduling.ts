import type { ISql } from "postgres";
import { z } from "zod";
import { LONGEST_MEETING } from "../_shared/catalogues/textLimits.ts";
import { deedKey } from "../_shared/deedKey.ts";
import { onceInside } from "../_shared/onceInside.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { DIGITS, randomCode } from "../_shared/randomCode.ts";
import { userFunction } from "../_shared/serverFunction.ts";

/** A picker knows no seconds, and clocks differ. */
const START_TOLERANCE_MS = 2 * 60_000;

const planSchema = z.object({
  title: z.string().trim().max(LONGEST_MEETING.title),
  scheduled_at: z.iso.datetime({ offset: true }).transform((text) => new Date(text)),
  session_type: z.enum(["meeting", "livestream", "competition", "education"]).default("meeting"),
  session_mode: z.literal("discussion").default("discussion"),
  max_audience: z.int().min(2).max(5000).default(100),
  scheduled_duration_min: z.int().min(5).max(480).nullable().default(null),
  translation_enabled: z.boolean().default(false),
  host_translation_funded: z.boolean().default(false),
});

export type SessionPlan = Partial<z.output<typeof planSchema>> & { title: string; scheduled_at: Date };

/** Gives the new session's id. */
export async function scheduleSession(sql: ISql, hostId: string, plan: SessionPlan): Promise<string> {
  const [host] = await sql<
    [{ zumi_number: string }]
  >`select zumi_number from users where user_id = ${hostId}`;
  const row = {
    ...plan,
    host_id: hostId,
    host_zumi_number: host.zumi_number,
    meeting_number: randomCode(DIGITS, 9),
    meeting_password: randomCode(DIGITS, 4),
  };
  const [created] = await sql<{ id: string }[]>`
    insert into act_sessions ${sql(row)} on conflict (meeting_number) do nothing returning id`;
  return created?.id ?? scheduleSession(sql, hostId, plan);
}

export const createSession = userFunction({
  name: "create-activity-session",
  input: planSchema.extend({ idempotency_key: deedKey }),
  rateLimit: { calls: 60, seconds: 3600 },
  async handle({ input: { idempotency_key: key, ...plan }, sql, user }) {
    // A session whose start is long past counts as forgotten, and is ended.
    if (plan.scheduled_at.getTime() < Date.now() - START_TOLERANCE_MS) throw new Refusal("START_IS_PAST");
    return onceInside(
      { sql, user },
      {
        key,
        terms: `${plan.session_type} ${plan.title}`,
        act: async (tx) => ({ session_id: await scheduleSession(tx, user.id, plan) }),
      },
    );
  },
});
