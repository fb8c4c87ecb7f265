import { failureCode } from "@/core/backend/failureCode";

/** No reply, or one from something between the user and the book. */
export function leavesOutcomeUnknown(error: unknown): boolean {
  const code = failureCode(error);
  return !code || code === "NETWORK_ERROR" || code === "INTERNAL_ERROR";
}

/** The business rules refuse in lower case; a rate limit or an ended session never gets as far as them. */
const isFromTheRules = (error: unknown) => /^[a-z]/.test(failureCode(error) ?? "");

/** Gives each try of a payment its key: the last one's, while the same order has had no definite answer. */
export function createPaymentKeys() {
  let unanswered: { order: string; key: string } | null = null;

  return async function withKey<Receipt>(order: unknown, pay: (key: string) => Promise<Receipt>) {
    const attempt = { order: JSON.stringify(order), key: crypto.randomUUID() };
    const earlier = unanswered?.order === attempt.order ? unanswered : null;
    unanswered = null;
    try {
      return await pay((earlier ?? attempt).key);
    } catch (error) {
      // A repeat that was turned away at the door says nothing about the try before it.
      if (leavesOutcomeUnknown(error) || (earlier && !isFromTheRules(error))) unanswered = earlier ?? attempt;
      throw error;
    }
  };
}
