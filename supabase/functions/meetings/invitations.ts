import { z } from "zod";
import { LONGEST_MEETING } from "../_shared/catalogues/textLimits.ts";
import { deedFunction } from "../_shared/deedFunction.ts";
import { deedKey } from "../_shared/deedKey.ts";
import { onceOutside } from "../_shared/onceOutside.ts";
import { MESSENGER_PLATFORMS } from "../_shared/ports/messenger.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";
import { findNotice, requireLinkedAccount, storeReply } from "../messaging/outside/records.ts";

export const sendInvitation = deedFunction({
  name: "send-meeting-invitation",
  input: z.object({
    session_id: z.guid(),
    invitee_zumi_numbers: z
      .array(z.string().regex(/^\d{8,15}$/))
      .min(1)
      .max(50),
    note: z.string().trim().max(LONGEST_MEETING.invitation).optional(),
  }),
  async handle({ input: { session_id, invitee_zumi_numbers, note }, address, sql, user }) {
    const numbers = [...new Set(invitee_zumi_numbers)];
    const outcomes = await sql<{ zumi_number: string; reason: string | null }[]>`
      select * from private.invite_to_session(${user.id}, ${session_id}, ${numbers}, ${note || null}, ${address})`;
    return {
      sent: outcomes.filter(({ reason }) => !reason).map(({ zumi_number }) => zumi_number),
      failed: outcomes.flatMap(({ zumi_number, reason }) => (reason ? { zumi_number, reason } : [])),
    };
  },
});

export const sendCrossPlatform = userFunction({
  name: "send-cross-platform",
  input: z.object({
    platform: z.enum(MESSENGER_PLATFORMS),
    recipient_external_id: z.string().min(1).max(200),
    recipient_external_username: z.string().nullish(),
    content: z.string().trim().min(1).max(2000),
    idempotency_key: deedKey,
  }),
  rateLimit: { calls: 200, seconds: 3600 },
  async handle({ input, port, sql, user }) {
    const { platform, recipient_external_id: contact, content: text, idempotency_key: key } = input;
    const account = await requireLinkedAccount(sql, user.id, platform);
    const [known] = await sql<{ id: string }[]>`
      select id from external_contacts
      where user_id = ${user.id} and platform = ${platform} and external_id = ${contact}`;
    const notice = known && (await findNotice(sql, user.id, known.id));
    if (!notice) throw new Refusal("NOT_FOUND", "You can only write to people who have written to you.");

    const messenger = port("messenger");
    return onceOutside(
      { sql, user },
      {
        key,
        terms: JSON.stringify([platform, contact, text]),
        async act() {
          await messenger.send({ platform, account, contact, text });
          return { message_id: await storeReply(sql, notice, text) };
        },
      },
    );
  },
});
