import { vendorFetch } from "./vendorFetch.ts";

/** The adapters read the fields of this version, whatever the account's own is. The webhook is set to it too. */
const API_VERSION = "2026-12-16.endive";

/** Reads what the path names or, with a form, changes it. */
export async function callStripe(
  key: string,
  path: string,
  form?: Record<string, string>,
  headers?: Record<string, string>,
): Promise<unknown> {
  const response = await vendorFetch("payment", `https://api.stripe.com/v1/${path}`, {
    headers: { Authorization: `Bearer ${key}`, "Stripe-Version": API_VERSION, ...headers },
    ...(form && { method: "POST", body: new URLSearchParams(form) }),
  });
  return response.json();
}
