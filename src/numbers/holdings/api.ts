import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { callMoneyAction } from "@/core/backend/moneyAction";
import { unwrap } from "@/core/backend/outcome";
import { defineDeed } from "@/core/deeds/defineDeed";
import { fetchAccount, NUMBERS, reloadNumbers, selectNumbers } from "../listings/api";

const DEFAULT_SWAP_FEE_QUON = 10;

async function fetchHoldings(userId: string) {
  const [rows, account, swapFee, fees, paidForBenefitNumber] = await Promise.all([
    unwrap(
      selectNumbers()
        .eq("holder_user_id", userId)
        .order("tier_level", { ascending: false })
        .order("zumi_number"),
    ),
    fetchAccount(userId),
    unwrap(
      supabase.from("admin_config").select("value_num").eq("key", "marketplace.swap_fee_quon").maybeSingle(),
    ),
    unwrap(
      supabase
        .from("number_holding_fees")
        .select("zumi_number, billing_year, status, fee_usd, due_at")
        .eq("user_id", userId)
        .order("billing_year", { ascending: false }),
    ),
    unwrap(supabase.rpc("paid_for_benefit_number")),
  ]);
  return {
    rows,
    fees,
    benefitNumber: account.benefit_zumi_number,
    /** In USD. A sign-up's number cost nothing. */
    paidForBenefitNumber: paidForBenefitNumber ?? 0,
    kycDone: ["approved", "verified"].includes(account.kyc_status),
    swapFee: swapFee?.value_num ?? DEFAULT_SWAP_FEE_QUON,
  };
}

export type Holdings = Awaited<ReturnType<typeof fetchHoldings>>;

export const holdingsQuery = (userId: string) =>
  queryOptions({ queryKey: [NUMBERS, "holdings", userId], queryFn: () => fetchHoldings(userId) });

export const benefitSwap = defineDeed("benefit-swap", () => ({
  act: ({ old, number, fee }: { old: string | null; number: string; fee: number }, idempotency_key) =>
    callMoneyAction("rodeve-swap-number", {
      old_zumi_number: old,
      target_zumi_number: number,
      expected_fee: fee,
      idempotency_key,
    }),
  follow: () => void reloadNumbers(),
}));

export const feeRenewal = defineDeed("fee-renewal", () => ({
  act: (zumi_number: string, idempotency_key) =>
    callMoneyAction("rodeve-renew-holding-fee", { zumi_number, idempotency_key }),
  follow: () => void reloadNumbers(),
}));
