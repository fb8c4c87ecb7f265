import { callMoneyAction } from "@/core/backend/moneyAction";

export const killMyAI = () => callMoneyAction("myai-kill", { reason: "user_request" });
