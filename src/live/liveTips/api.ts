import { callMoneyAction } from "@/core/backend/moneyAction";

/** The backend takes no other. */
export const TIP_AMOUNTS = [1, 5, 10, 50, 100];

export const sendTip = (room_id: string, amount_quon: number, idempotency_key: string) =>
  callMoneyAction("livestream-tip", { room_id, amount_quon, idempotency_key });
