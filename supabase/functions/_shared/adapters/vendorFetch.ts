import { Refusal } from "../Refusal.ts";

const TIMEOUT_MS = 120_000;

/**
 * Calls an outside service. What went wrong is logged; the caller only learns that it failed, unless it
 * reads that status itself and names it in `expected`.
 */
export async function vendorFetch(
  vendor: string,
  url: string,
  init: RequestInit,
  expected: number[] = [],
): Promise<Response> {
  try {
    const response = await fetch(url, { signal: AbortSignal.timeout(TIMEOUT_MS), ...init });
    if (response.ok || expected.includes(response.status)) return response;
    console.error(`[${vendor}]`, response.status, await response.text());
  } catch (error) {
    console.error(`[${vendor}]`, error);
  }
  throw new Refusal("UPSTREAM_ERROR", `The ${vendor} service is not answering. Please try again.`);
}
