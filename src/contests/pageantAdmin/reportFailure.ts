import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";

/** These pages are in Chinese for everyone. */
const chinese = (zh: string) => ({ en: zh, zh });

const refusals = {
  organizer_not_found: chinese("未找到该组委会 Zumi 号"),
  23505: chinese("该 slug 已被其他赛事使用"),
  23514: chinese("slug 不能包含空格或 / \\ ? # %，主题配置不能过长"),
};

export const reportFailure = (error: Error) => toast.error(explainFailure(error, refusals));
