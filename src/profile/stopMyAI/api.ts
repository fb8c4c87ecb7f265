import * as z from "zod/mini";
import { callMoneyAction } from "@/core/backend/moneyAction";

export const killMyAI = () =>
  callMoneyAction("myai-kill", { reason: "user_request" }, z.object({ drained: z._default(z.number(), 0) }));
