import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { callMoneyAction } from "@/core/backend/moneyAction";
import { findByNumber } from "@/core/identity/findByNumber";
import { isZumiNumber } from "@/core/identity/zumiNumber";

const INTENT_KEYS = { transfer: "wallet.transfer.send", redpacket: "wallet.redpacket.send" };

export type TransferMode = keyof typeof INTENT_KEYS;

export interface TransferOrder {
  mode: TransferMode;
  toZumiNumber: string;
  amount: number;
  message: string | null;
}

const preparedSchema = z.object({ token: z.string(), expires_at: z.string() });
const confirmedSchema = z.object({ result: z.object({ ok: z.literal(true), transfer_id: z.string() }) });

/** Has the server check and remember the order; nothing moves until its code is typed back. */
export function prepareTransfer({ mode, toZumiNumber, amount, message }: TransferOrder) {
  const params = { to_zumi_number: toZumiNumber, amount, message };
  return callMoneyAction("myai-action-prepare", { intent_key: INTENT_KEYS[mode], params }, preparedSchema);
}

export function confirmTransfer(token: string, key: string) {
  return callMoneyAction("myai-action-confirm", { token, idempotency_key: key }, confirmedSchema);
}

export const recipientNameQuery = (zumiNumber: string) =>
  queryOptions({
    queryKey: ["recipient-name", zumiNumber],
    queryFn: async () => (await findByNumber(zumiNumber))?.display_name ?? null,
    enabled: isZumiNumber(zumiNumber),
    // A number can change hands.
    gcTime: 0,
  });
