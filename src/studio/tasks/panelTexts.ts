import { explainFailure } from "@/core/backend/explainFailure";
import { refusal } from "@/core/backend/outcome";
import { studioRefusals } from "../../../supabase/functions/_shared/catalogues/studioRefusals";

export const panelTexts = {
  close: { en: "Close", zh: "关闭" },
  generate: { en: "Generate", zh: "开始生成" },
  done: { en: "Done", zh: "完成" },
  failed: { en: "Failed", zh: "失败" },
  makeAnother: { en: "Make another", zh: "再做一个" },
  stopAndEdit: { en: "Stop and edit", zh: "停止并修改" },
  editAgain: { en: "Edit and redo", zh: "修改后重做" },
  stopQuestion: { en: "Stop and go back to the form?", zh: "停止制作，回到表单修改？" },
  stopHint: {
    en: "What has been made so far is given up. Your words, choices and files stay.",
    zh: "已制作的部分会放弃。你填写的内容、选项和文件都会保留。",
  },
  goOn: { en: "Keep going", zh: "继续制作" },
  startFailed: (reason: string) => ({ en: `Start failed: ${reason}`, zh: `启动失败：${reason}` }),
};

/** A project's `error_message` is a code of the server's, or a sentence of the device's. */
export function explainProjectFailure(errorMessage: string | null): string {
  const code = errorMessage || "unknown";
  return /^\w+$/.test(code) ? explainFailure(refusal(code), studioRefusals) : code;
}
