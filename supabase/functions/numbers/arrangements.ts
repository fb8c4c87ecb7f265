import { z } from "zod";
import { LONGEST } from "../_shared/catalogues/textLimits.ts";
import { deedFunction } from "../_shared/deedFunction.ts";
import { deedKey } from "../_shared/deedKey.ts";
import { okFalse } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";
import { TRADE_LIMIT, typedNumber, usdAmount, zumiNumber } from "./inputs.ts";

const LONGEST_SUBGRANT_DAYS = 3650;

export const requestPurchase = deedFunction({
  name: "number-purchase-request",
  input: z.object({
    action: z.literal("create"),
    zumi_number: zumiNumber,
    proposed_price_usd: usdAmount,
    message: z.string().trim().max(LONGEST.number_purchase_requests.message).nullish(),
  }),
  rateLimit: TRADE_LIMIT,
  async handle({ input: { zumi_number, proposed_price_usd, message }, user, sql, address }) {
    await sql`
      select private.request_number(
        ${user.id}, ${zumi_number}, ${proposed_price_usd}, ${message || null}, ${address})`;
    return { zumi_number };
  },
});

export const manageInheritance = userFunction({
  name: "inheritance-manage",
  input: z.object({
    action: z.literal("setup"),
    zumi_number: typedNumber,
    // A number cannot be divided.
    heirs: z.tuple([z.object({ heir_zumi_number: typedNumber, share_pct: z.literal(100) })]),
    trigger_mode: z.enum(["manual", "inactive_365d", "death_cert"]),
  }),
  rateLimit: TRADE_LIMIT,
  refusalForm: okFalse,
  async handle({ input: { zumi_number, heirs, trigger_mode }, user, sql }) {
    await sql`
      select private.name_number_heir(${user.id}, ${zumi_number}, ${heirs[0].heir_zumi_number}, ${trigger_mode})`;
    return { ok: true };
  },
});

export const manageSubgrant = userFunction({
  name: "subgrant-manage",
  input: z.object({
    action: z.literal("create"),
    zumi_number: typedNumber,
    grantee_zumi_number: typedNumber,
    scopes: z
      .array(z.enum(["call", "message", "share_qr"]))
      .min(1)
      .max(3),
    duration_days: z.int().min(1).max(LONGEST_SUBGRANT_DAYS),
  }),
  rateLimit: TRADE_LIMIT,
  refusalForm: okFalse,
  async handle({ input: { zumi_number, grantee_zumi_number, scopes, duration_days }, user, sql }) {
    await sql`
      select private.subgrant_number(
        ${user.id}, ${zumi_number}, ${grantee_zumi_number}, ${scopes}::text[], ${duration_days})`;
    return { ok: true };
  },
});

export const manageLoan = userFunction({
  name: "loan-manage",
  input: z.discriminatedUnion("action", [
    z.object({ action: z.literal("quote"), zumi_number: typedNumber }),
    z.object({
      action: z.literal("apply"),
      zumi_number: typedNumber,
      loan_amount_usd: usdAmount,
      idempotency_key: deedKey,
    }),
  ]),
  rateLimit: TRADE_LIMIT,
  refusalForm: okFalse,
  async handle({ input, user, sql }) {
    if (input.action === "quote") {
      const [{ terms }] = await sql<[{ terms: object }]>`
        select to_jsonb(private.quote_number_loan(${user.id}, ${input.zumi_number})) as terms`;
      return { ok: true, ...terms };
    }
    const { zumi_number, loan_amount_usd, idempotency_key } = input;
    await sql`select private.borrow_against_number(${idempotency_key}, ${user.id}, ${zumi_number}, ${loan_amount_usd})`;
    return { ok: true };
  },
});
