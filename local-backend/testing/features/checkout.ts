import { backend, sql } from "../backend.ts";
import { callFunction } from "../functions.ts";
import type { TestUser } from "../users.ts";

export async function acceptPurchaseTerms({ client }: TestUser) {
  const { body } = await callFunction(client, "legal-agreement-fetch", {
    agreement_key: "quon_purchase_terms",
  });
  await callFunction(client, "legal-agreement-accept", body.agreement);
}

/** Asks for a checkout over an amount in CNY, as the purchase page does. */
export function startCheckout({ client }: TestUser, amount: number) {
  return callFunction(client, "payment-create-session", {
    currency: "CNY",
    amount,
    quon_amount: Math.round(amount / 5),
    success_url: `${backend.appUrl}/home/profile?recharge=success`,
    cancel_url: `${backend.appUrl}/home/wallet/quon-recharge?recharge=cancel`,
    acknowledge_no_refund: true,
  });
}

/** Presses a button of the stand-in's page and gives the address it leads to. Every press sends a notification. */
export async function pressOnCheckout(sessionUrl: string, button: "pay" | "cancel" | "dispute" | "refund") {
  const reply = await fetch(`${sessionUrl}/${button}`, {
    method: "POST",
    headers: { origin: new URL(sessionUrl).origin },
    redirect: "manual",
  });
  return reply.headers.get("location");
}

/** The payer has paid, and the provider's notification is late or lost. */
export const payUnnoticed = (sessionId: string) =>
  sql`update stand_ins.checkouts set status = 'paid' where id = ${sessionId}`;

/** A whole card payment for ten Quon, from the terms to the credit. */
export async function buyQuon(user: TestUser) {
  await acceptPurchaseTerms(user);
  await sql`
    select private.credit_payment_order(id, fiat_amount, fiat_currency)
    from private.open_payment_order(${user.id}, 10, 50)`;
}
