import type { Sql } from "postgres";
import { z } from "zod";
import { LONGEST_MEETING } from "../_shared/catalogues/textLimits.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { DIGITS, randomCode } from "../_shared/randomCode.ts";
import { publicFunction } from "../_shared/serverFunction.ts";

const CODE_SECONDS = 300;

const inviteToken = z.string().min(1).max(200);

async function openInvite(sql: Sql, token: string) {
  const [invite] = await sql<[{ id: string; meeting_id: string; host_name: string | null }]>`
    select * from private.open_guest_invite(${token})`;
  return invite;
}

export const guestSessionInit = publicFunction({
  name: "guest-session-init",
  input: z.object({
    invite_token: inviteToken,
    guest_name: z.string().trim().min(1).max(LONGEST_MEETING.guestName),
    guest_email: z
      .string()
      .trim()
      .toLowerCase()
      .max(254)
      .regex(/^[^\s@,;<>]+@[^\s@,;<>]+\.[^\s@,;<>]+$/),
  }),
  rateLimit: { calls: 30, seconds: 3600 },
  async handle({ input: { invite_token, guest_name, guest_email }, port, sql }) {
    const invite = await openInvite(sql, invite_token);
    const code = randomCode(DIGITS, 6);
    const [{ verification_id }] = await sql<[{ verification_id: string }]>`
      select private.begin_guest_verification(
        ${invite.id}, ${guest_name}, ${guest_email}, ${code}, make_interval(secs => ${CODE_SECONDS})
      ) as verification_id`;

    // The address is unproved, so the mail repeats nothing that the caller wrote.
    await port("mail").send({
      to: guest_email,
      subject: "Zumi 会议验证码 / Your Zumi meeting code",
      text: `您的验证码是 ${code}，5 分钟内有效。\n\nYour code is ${code}. It is valid for 5 minutes.`,
      code,
    });
    return { verification_id, expires_in_seconds: CODE_SECONDS, host_name: invite.host_name };
  },
});

export const guestSessionVerify = publicFunction({
  name: "guest-session-verify",
  input: z.object({
    invite_token: inviteToken,
    verification_id: z.guid(),
    code: z.string().regex(/^\d{6}$/),
  }),
  rateLimit: { calls: 60, seconds: 3600 },
  async handle({ input: { invite_token, verification_id, code }, sql }) {
    const { id, ...meeting } = await openInvite(sql, invite_token);
    const session_token = crypto.randomUUID();
    const [{ guest_session_id }] = await sql<[{ guest_session_id: string | null }]>`
      select private.admit_guest(${id}, ${verification_id}, ${code}, ${session_token}) as guest_session_id`;
    if (!guest_session_id) throw new Refusal("wrong_code", "The code is wrong or has expired.");

    // The room that follows is a demonstration, so there is no media token to give.
    return { session_token, guest_session_id, agora: null, meeting };
  },
});
