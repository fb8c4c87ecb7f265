import * as z from "zod/mini";
import { callMoneyAction } from "@/core/backend/moneyAction";

const okSchema = z.object({ ok: z.literal(true) });

export function nameHeir(zumi_number: string, heir_zumi_number: string, trigger_mode: string) {
  const heirs = [{ heir_zumi_number, share_pct: 100 }];
  return callMoneyAction(
    "inheritance-manage",
    { action: "setup", zumi_number, heirs, trigger_mode },
    okSchema,
  );
}

interface SubGrant {
  zumi_number: string;
  grantee_zumi_number: string;
  scopes: string[];
  duration_days: number;
}

export const createSubGrant = (grant: SubGrant) =>
  callMoneyAction("subgrant-manage", { action: "create", ...grant }, okSchema);

const loanTermsSchema = z.object({ valuation_usd: z.number(), max_loan_usd: z.number(), apr: z.number() });

export type LoanTerms = z.infer<typeof loanTermsSchema>;

export const quoteLoan = (zumi_number: string) =>
  callMoneyAction("loan-manage", { action: "quote", zumi_number }, loanTermsSchema);

export const applyForLoan = (
  loan: { zumi_number: string; loan_amount_usd: number },
  idempotency_key: string,
) => callMoneyAction("loan-manage", { action: "apply", ...loan, idempotency_key }, okSchema);
