import * as z from "zod/mini";
import { consoleQuery } from "@/core/admin/consoleQuery";
import { currentUserId } from "@/core/auth/session";
import { supabase } from "@/core/backend/client";
import { BackendError, refusal, unwrap } from "@/core/backend/outcome";
import { defineDeed } from "@/core/deeds/defineDeed";
import { parseJson } from "@/platform/text/parseJson";
import { fiatOf, type Settlement } from "./settlement";

const earlierSettlement = z.object({ id: z.string(), quon: z.number(), at: z.string() });

export type EarlierSettlement = z.infer<typeof earlierSettlement>;

/** The settlement that a refusal names: the newest with the same reference, or of all with the recipient. */
export const readEarlierSettlement = (error: unknown) =>
  error instanceof BackendError ? parseJson(String(error.details), earlierSettlement) : null;

async function readRecipients(search: string) {
  const rows = await unwrap(supabase.rpc("settlement_recipients", { p_search: search }));
  const recipients = rows.map((row) => ({
    userId: row.user_id,
    number: row.zumi_number,
    name: row.display_name ?? row.zumi_number,
    avatar: row.avatar_url,
    balance: row.quon_balance,
    disputed: row.disputed_quon,
    newest: z.nullable(earlierSettlement).parse(row.newest) ?? undefined,
  }));
  return { recipients, found: rows[0]?.found ?? 0 };
}

export type Recipient = Awaited<ReturnType<typeof readRecipients>>["recipients"][number];

export const recipientsQuery = (search: string) =>
  consoleQuery("finance", ["settlement_recipients", search], () => readRecipients(search));

interface SettlementOrder {
  recipientId: string;
  settlement: Settlement;
  /** The newest one with the recipient that the operator was shown. */
  newestId?: string;
  /** The newest one with this reference that they were shown. */
  earlierId?: string;
}

async function recordSettlement(
  { recipientId, settlement, newestId, earlierId }: SettlementOrder,
  key: string,
) {
  const operatorId = await currentUserId();
  if (!operatorId) throw refusal("UNAUTHORIZED");
  const fiat = fiatOf(settlement);
  return unwrap(
    supabase.rpc("settle_business_payout", {
      p_admin_user_id: operatorId,
      p_recipient_user_id: recipientId,
      p_recipient_role: settlement.role,
      p_amount_quon: settlement.amount,
      p_currency: settlement.currency,
      p_payment_method: settlement.method,
      p_idempotency_key: key,
      p_note: settlement.note || undefined,
      p_newest_id: newestId,
      ...(fiat && {
        p_amount_currency: Number(fiat.amount),
        p_exchange_rate: fiat.rate,
        p_payment_reference: settlement.reference,
        p_earlier_id: earlierId,
      }),
    }),
  );
}

export const payout = defineDeed("payout", () => ({
  act: recordSettlement,
  // After a reload the operator is shown the very settlement whose reply was lost.
  terms: ({ recipientId, settlement }) => ({ recipientId, settlement }),
}));
