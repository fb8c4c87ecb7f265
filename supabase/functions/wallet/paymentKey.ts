import { z } from "zod";

/**
 * The input field under which `usePayment` sends its key. A call without one is a payment of its own.
 * In the book, the business and the caller's id go before it.
 */
export const paymentKey = z
  .string()
  .min(1)
  .max(100)
  .default(() => crypto.randomUUID());
