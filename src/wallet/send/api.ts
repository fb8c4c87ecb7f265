import { callMoneyAction } from "@/core/backend/moneyAction";
import type { MoneyOrder } from "../transfer/api";

const INTENT_KEYS = { transfer: "wallet.transfer.send", redpacket: "wallet.redpacket.send" } as const;

export type TransferMode = keyof typeof INTENT_KEYS;

/** Has the server check and remember the order; nothing moves until its code is typed back. */
export function prepareTransfer(mode: TransferMode, { toZumiNumber, amount, message }: MoneyOrder) {
  const params = { to_zumi_number: toZumiNumber, amount, message };
  return callMoneyAction("myai-action-prepare", { intent_key: INTENT_KEYS[mode], params });
}
