import { z } from "zod";
import { LONGEST_TRANSFER_MESSAGE } from "../_shared/catalogues/textLimits.ts";
import { deedKey } from "../_shared/deedKey.ts";
import { okFalse, Refusal } from "../_shared/Refusal.ts";
import { randomCode } from "../_shared/randomCode.ts";
import { userFunction } from "../_shared/serverFunction.ts";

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
      message: z.string().trim().max(LONGEST_TRANSFER_MESSAGE).nullish(),
    }),
  }),
  rateLimit: { calls: 60, seconds: 60 },
  refusalForm: okFalse,
  async handle({ input: { intent_key, params }, user, sql }) {
    const kind = intent_key === "wallet.redpacket.send" ? "redpacket" : "transfer";
    const token = randomCode(CODE_ALPHABET, CODE_LENGTH);
    const [{ expires_at }] = await sql<[{ expires_at: Date }]>`
      select private.prepare_transfer(
        ${user.id}, ${token}, ${kind}, ${params.to_zumi_number}, ${params.amount}, ${params.message || null}
      ) as expires_at`;
    return { ok: true, token, expires_at };
  },
});

export const confirmAction = userFunction({
  name: "myai-action-confirm",
  input: z.object({ token: z.string().trim().toUpperCase().max(32), idempotency_key: deedKey }),
  rateLimit: { calls: 60, seconds: 60 },
  refusalForm: okFalse,
  async handle({ input: { token, idempotency_key }, user, sql }) {
    const [{ transfer_id }] = await sql<[{ transfer_id: string }]>`
      select private.confirm_transfer(${idempotency_key}, ${user.id}, ${token}) as transfer_id`;
    return { ok: true, result: { ok: true, transfer_id } };
  },
});

export const claimRedPacket = userFunction({
  name: "wallet-claim-redpacket",
  input: z.object({ transfer_id: z.guid(), idempotency_key: deedKey }),
  refusalForm: okFalse,
  async handle({ input, user, sql }) {
    const [{ status }] = await sql<[{ status: "claimed" | "expired_refunded" }]>`
      select private.claim_red_packet(${input.idempotency_key}, ${user.id}, ${input.transfer_id}) as status`;
    if (status !== "claimed") throw new Refusal(status);
    return { ok: true };
  },
});

export const transferToAi = userFunction({
  name: "myai-transfer-to-ai",
  input: z.object({ amount: z.number(), note: z.string().max(100).nullish(), idempotency_key: deedKey }),
  rateLimit: { calls: 60, seconds: 60 },
  refusalForm: okFalse,
  async handle({ input: { amount, note, idempotency_key }, user, sql }) {
    await sql`
      select private.top_up_ai_wallet(${idempotency_key}, ${user.id}, ${amount}, ${note || null})`;
    return { ok: true };
  },
});
