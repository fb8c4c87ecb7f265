import { explainFailure } from "@/core/backend/explainFailure";
import { refusal } from "@/core/backend/outcome";
import { studioRefusals } from "../../../supabase/functions/_shared/catalogues/studioRefusals";

export const panelTexts = {
  close: { en: "Close", zh: "关闭" },
  generate: { en: "Generate", zh: "开始生成" },
  done: { en: "Done", zh: "完成" },
  failed: { en: "Failed", zh: "失败" },
  makeAnother: { en: "Make another", zh: "再做一个" },
  startFailed: (reason: string) => ({ en: `Start failed: ${reason}`, zh: `启动失败：${reason}` }),
};

/** A project's `error_message` is a code of the server's, or a sentence of the device's. */
export function explainProjectFailure(errorMessage: string | null): string {
  const code = errorMessage || "unknown";
  return /^\w+$/.test(code) ? explainFailure(refusal(code), studioRefusals) : code;
}
