/*
 * Holds the backend calls behind the asset forms: naming an heir, creating a sub-grant, and
 * quoting and applying for a loan. They all go through callMoneyAction, with an action field
 * choosing the operation within a function. The loan is a deed, so its application carries an
 * idempotency key supplied by the caller of act.
 */
import { queryOptions, skipToken } from "@tanstack/react-query";
import * as z from "zod/mini";
import { callMoneyAction } from "@/core/backend/moneyAction";
import { readOnlyWhenAsked } from "@/core/backend/queryClient";
import type { InputOf } from "@/core/backend/serverFunctions";
import { defineDeed } from "@/core/deeds/defineDeed";
import { reloadNumbers } from "@/numbers/listings/api";

/**
 * The heir form validates against this list and also prints it, so a new entry shows up there
 * without further change.
 */
export const TRIGGER_MODES = ["manual", "inactive_365d", "death_cert"] as const;

/**
 * The single heir receives the full share, 100 percent.
 */
export const nameHeir = (
  zumi_number: string,
  heir_zumi_number: string,
  trigger_mode: (typeof TRIGGER_MODES)[number],
) =>
  callMoneyAction("inheritance-manage", {
    action: "setup",
    zumi_number,
    heirs: [{ heir_zumi_number, share_pct: 100 }],
    trigger_mode,
  });

export const createSubGrant = (grant: Omit<InputOf<"subgrant-manage">, "action">) =>
  callMoneyAction("subgrant-manage", { action: "create", ...grant });

const loanTermsSchema = z.object({ valuation_usd: z.number(), max_loan_usd: z.number(), apr: z.number() });

type LoanTerms = z.infer<typeof loanTermsSchema>;

/**
 * An empty number makes no call and leaves the query pending. With a gcTime of 0, a quote is
 * dropped once no component uses it, so returning to an earlier number does not show its old
 * terms.
 */
export const loanTermsQuery = (zumi_number: string) =>
  queryOptions({
    queryKey: ["number-quote", "loan", zumi_number],
    queryFn: zumi_number
      ? () => callMoneyAction("loan-manage", { action: "quote", zumi_number }, loanTermsSchema)
      : skipToken,
    gcTime: 0,
    ...readOnlyWhenAsked,
  });

/** `apr` is only what the borrower was told. */
interface Loan extends Pick<LoanTerms, "apr"> {
  zumi_number: string;
  loan_amount_usd: number;
}

/** `asked` is the number that the card was opened for. */
export const numberLoan = defineDeed("loan", (asked: string) => ({
  subject: asked,
  // The rate is left out of the call; it stays in the order so that the card can report it
  // afterwards.
  act: ({ zumi_number, loan_amount_usd }: Loan, idempotency_key) =>
    callMoneyAction("loan-manage", { action: "apply", zumi_number, loan_amount_usd, idempotency_key }),
  follow: () => void reloadNumbers(),
}));
