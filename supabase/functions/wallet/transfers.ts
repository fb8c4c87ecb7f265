import { z } from "zod";
import { randomCode } from "../_shared/randomCode.ts";
import { userFunction } from "../_shared/serverFunction.ts";
import { declined, reasonOf } from "./refusals.ts";

/** No I and no O: a reader takes them for 1 and 0, which the field refuses. */
const CODE_ALPHABET = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
const CODE_LENGTH = 6;

export const prepareAction = userFunction({
  name: "myai-action-prepare",
  input: z.object({
    intent_key: z.enum(["wallet.transfer.send", "wallet.redpacket.send"]),
    params: z.object({
      to_zumi_number: z.string().max(32),
      amount: z.number(),
      message: z.string().trim().max(50).nullish(),
    }),
  }),
  rateLimit: { calls: 60, seconds: 60 },
  async handle({ input: { intent_key, params }, user, sql }) {
    const kind = intent_key === "wallet.redpacket.send" ? "redpacket" : "transfer";
    const token = randomCode(CODE_ALPHABET, CODE_LENGTH);
    try {
      const [{ expires_at }] = await sql<[{ expires_at: Date }]>`
        select private.prepare_transfer(
          ${user.id}, ${token}, ${kind}, ${params.to_zumi_number}, ${params.amount}, ${params.message || null}
        ) as expires_at`;
      return { ok: true, token, expires_at };
    } catch (error) {
      return declined(sql, user.id, reasonOf(error));
    }
  },
});

export const confirmAction = userFunction({
  name: "myai-action-confirm",
  input: z.object({ token: z.string().trim().toUpperCase().max(32) }),
  rateLimit: { calls: 60, seconds: 60 },
  async handle({ input, user, sql }) {
    try {
      const [{ transfer_id }] = await sql<[{ transfer_id: string }]>`
        select private.confirm_transfer(${user.id}, ${input.token}) as transfer_id`;
      return { ok: true, result: { ok: true, transfer_id } };
    } catch (error) {
      return declined(sql, user.id, reasonOf(error));
    }
  },
});

export const claimRedPacket = userFunction({
  name: "wallet-claim-redpacket",
  input: z.object({ transfer_id: z.guid() }),
  async handle({ input, user, sql }) {
    try {
      const [{ status }] = await sql<[{ status: "claimed" | "expired_refunded" }]>`
        select private.claim_red_packet(${user.id}, ${input.transfer_id}) as status`;
      return status === "claimed" ? { ok: true } : declined(sql, user.id, status);
    } catch (error) {
      return declined(sql, user.id, reasonOf(error));
    }
  },
});

export const transferToAi = userFunction({
  name: "myai-transfer-to-ai",
  input: z.object({ amount: z.number(), note: z.string().max(100).nullish() }),
  rateLimit: { calls: 60, seconds: 60 },
  async handle({ input: { amount, note }, user, sql }) {
    try {
      await sql`
        select private.top_up_ai_wallet(${`ai-top-up:${crypto.randomUUID()}`}, ${user.id}, ${amount}, ${note || null})`;
      return { ok: true };
    } catch (error) {
      return declined(sql, user.id, reasonOf(error));
    }
  },
});
