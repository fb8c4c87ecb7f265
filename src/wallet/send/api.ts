import { queryOptions } from "@tanstack/react-query";
import { callMoneyAction } from "@/core/backend/moneyAction";
import { findByNumber } from "@/core/identity/findByNumber";
import { isZumiNumber } from "@/core/identity/zumiNumber";

const INTENT_KEYS = { transfer: "wallet.transfer.send", redpacket: "wallet.redpacket.send" } as const;

export type TransferMode = keyof typeof INTENT_KEYS;

export interface TransferOrder {
  mode: TransferMode;
  toZumiNumber: string;
  amount: number;
  message: string | null;
}

/** Has the server check and remember the order; nothing moves until its code is typed back. */
export function prepareTransfer({ mode, toZumiNumber, amount, message }: TransferOrder) {
  const params = { to_zumi_number: toZumiNumber, amount, message };
  return callMoneyAction("myai-action-prepare", { intent_key: INTENT_KEYS[mode], params });
}

export function confirmTransfer(token: string, key: string) {
  return callMoneyAction("myai-action-confirm", { token, idempotency_key: key });
}

export const recipientNameQuery = (zumiNumber: string) =>
  queryOptions({
    queryKey: ["recipient-name", zumiNumber],
    queryFn: async () => (await findByNumber(zumiNumber))?.display_name ?? null,
    enabled: isZumiNumber(zumiNumber),
    // A number can change hands.
    gcTime: 0,
  });
