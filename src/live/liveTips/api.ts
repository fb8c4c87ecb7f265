import { callMoneyAction } from "@/core/backend/moneyAction";
import { defineDeed } from "@/core/deeds/defineDeed";

/** The backend takes no other. */
export const TIP_AMOUNTS = [1, 5, 10, 50, 100];

interface LiveTip {
  roomId: string;
  hostName: string;
  amount: number;
}

export const liveTip = defineDeed("tip", () => ({
  act: ({ roomId, amount }: LiveTip, idempotency_key) =>
    callMoneyAction("livestream-tip", { room_id: roomId, amount_quon: amount, idempotency_key }),
  terms: ({ roomId, amount }) => [roomId, amount],
}));
