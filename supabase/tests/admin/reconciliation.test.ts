/*
 * Runs the ledger reconciliation on books that agree, on a wallet that was altered and on a ledger
 * that lacks a row, and checks the status each gives. The first test goes through the
 * ledger-reconcile function as an operator and compares a dry run with a real one. The other two
 * call the database functions inside a transaction that is rolled back, so the damage they do to a
 * user's books reaches no other test.
 */
import { expect, test } from "vitest";
import { inRolledBackTransaction, sql } from "../../../local-backend/testing/backend.ts";
import { createOperator } from "../../../local-backend/testing/features/admins.ts";
import { acceptPurchaseTerms } from "../../../local-backend/testing/features/checkout.ts";
import { createUserWithQuon, fund } from "../../../local-backend/testing/features/money.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";

test("sound books are ok, and only a logged run leaves a row", async () => {
  const operator = await createOperator();
  await fund(operator, 7, "USD");
  await acceptPurchaseTerms(operator);
  // Held for a number, so no ledger shows it.
  await sql`
    select private.credit_payment_order(id, fiat_amount, fiat_currency)
    from private.open_payment_order(${operator.id}, 10, 50, '21150099999')`;
  for (const dry_run of [true, false]) {
    const { body } = await callFunction(operator.client, "ledger-reconcile", {
      dry_run,
      triggered_by: operator.id,
    });
    expect(body).toMatchObject({
      status: "ok",
      discrepancy_usd: 0,
      actual_credits_usd: body.expected_credits_usd,
    });
    // A lower bound, as the total may include credits other than the 7 USD funded here.
    expect(body.expected_credits_usd).toBeGreaterThanOrEqual(7);
  }
  const { data: runs } = await operator.client
    .from("ledger_reconciliation_log")
    .select()
    .eq("triggered_by", operator.id);
  // Both runs carry the same triggered_by, so a single row means that the dry run wrote none.
  expect(runs).toHaveLength(1);
});

test("an altered wallet is found by a sample of one, listed once, and resolved when it is right again", async () => {
  const user = await createUserWithQuon(10);
  await inRolledBackTransaction(async (tx) => {
    const reconcile = async (dryRun: boolean) =>
      (await tx`select status from private.reconcile_ledger(1, 1, 'test', ${dryRun})`)[0]?.status;
    const mismatches = () =>
      tx`select currency, discrepancy::float, resolved_at is null as open from wallet_balance_mismatches where user_id = ${user.id}`;

    await tx`update user_wallets set quon_balance = 13 where user_id = ${user.id}`;
    expect(await reconcile(true)).toBe("alert");
    expect(await mismatches()).toEqual([]);
    await reconcile(false);
    // The second real run meets the same difference, 13 - 10 = 3, and must not list it again.
    await reconcile(false);
    expect(await mismatches()).toEqual([{ currency: "Quon", discrepancy: 3, open: true }]);

    await tx`update user_wallets set quon_balance = 10 where user_id = ${user.id}`;
    expect(await reconcile(false)).toBe("ok");
    // The row is kept with its old discrepancy of 3; being right again only sets resolved_at.
    expect(await mismatches()).toEqual([{ currency: "Quon", discrepancy: 3, open: false }]);
  });
});

test("an entry without its ledger row is a warning, and the scan logs it once", async () => {
  const user = await createUserWithQuon(10);
  await inRolledBackTransaction(async (tx) => {
    await tx`delete from quon_wallet_ledger where user_id = ${user.id}`;
    expect(
      await tx`select status, discrepancy_quon::float from private.reconcile_ledger(1, 1, 'test', true)`,
    ).toEqual([{ status: "warning", discrepancy_quon: 10 }]);

    await tx`select private.scan_missing_ledger_rows()`;
    // The second scan still counts the row as missing: a scan records the gap but does not fill
    // it.
    expect(await tx`select private.scan_missing_ledger_rows() as missing`).toEqual([{ missing: 1 }]);
    expect(await tx`select direction, amount::float from ledger_backfill_log`).toEqual([
      { direction: "in", amount: 10 },
    ]);
  });
});
