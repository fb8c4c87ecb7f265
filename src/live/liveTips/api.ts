import { callMoneyAction } from "@/core/backend/moneyAction";
import { defineDeed } from "@/core/deeds/defineDeed";

/** The backend takes no other. */
export const TIP_AMOUNTS = [1, 5, 10, 50, 100];

export const liveTip = defineDeed("tip", (room_id: string) => ({
  subject: room_id,
  act: (amount_quon: number, idempotency_key) =>
    callMoneyAction("livestream-tip", { room_id, amount_quon, idempotency_key }),
}));
