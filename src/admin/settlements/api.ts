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

async function readRecipients() {
  const wallets = await unwrap(
    supabase
      .from("user_wallets")
      .select(`user_id, quon_balance, users(
        zumi_number, user_profiles(display_name, avatar_url),
        business_settlements(id, quon:amount_quon, at:created_at)
      )`)
      .gt("quon_balance", 0)
      .order("quon_balance", { ascending: false })
      .order("created_at", { referencedTable: "users.business_settlements", ascending: false })
      .limit(1, { referencedTable: "users.business_settlements" })
      .limit(100),
  );
  return wallets.map(({ user_id, quon_balance, users: { zumi_number, user_profiles, ...user } }) => ({
    userId: user_id,
    number: zumi_number,
    name: user_profiles?.display_name ?? zumi_number,
    avatar: user_profiles?.avatar_url,
    balance: quon_balance,
    newest: user.business_settlements[0],
  }));
}

export type Recipient = Awaited<ReturnType<typeof readRecipients>>[number];

export const recipientsQuery = consoleQuery("finance", ["settlement_recipients"], readRecipients);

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

export const payout = defineDeed("payout", () => ({ act: recordSettlement }));
