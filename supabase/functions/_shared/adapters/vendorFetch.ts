import { VendorRefusal } from "../ports/VendorRefusal.ts";
import { Refusal } from "../Refusal.ts";

const TIMEOUT_MS = 120_000;

/** What went wrong with an outside service is logged; the caller only learns that it failed. */
export function vendorFailure(vendor: string, ...details: unknown[]) {
  console.error(`[${vendor}]`, ...details);
  return new Refusal("UPSTREAM_ERROR", `The ${vendor} service is not answering. Please try again.`);
}

/** Any status but a success is such a failure, unless the caller reads it itself and names it in `expected`. */
export async function vendorFetch(
  vendor: string,
  url: string,
  init: RequestInit,
  expected: number[] = [],
): Promise<Response> {
  const response = await fetch(url, { signal: AbortSignal.timeout(TIMEOUT_MS), ...init }).catch((error) => {
    throw vendorFailure(vendor, error);
  });
  if (response.ok || expected.includes(response.status)) return response;
  const { status } = response;
  const text = await response.text().catch(String);
  const { code, message } = vendorFailure(vendor, status, text);
  throw new VendorRefusal(code, message, { status, text });
}
