import { explainFailure } from "@/core/backend/explainFailure";
import { BackendError } from "@/core/backend/outcome";

export const panelTexts = {
  close: { en: "Close", zh: "关闭" },
  generate: { en: "Generate", zh: "开始生成" },
  done: { en: "Done", zh: "完成" },
  failed: { en: "Failed", zh: "失败" },
  makeAnother: { en: "Make another", zh: "再做一个" },
  startFailed: (reason: string) => ({ en: `Start failed: ${reason}`, zh: `启动失败：${reason}` }),
};

export const studioRefusals = {
  unknown: { en: "Unknown error", zh: "未知错误" },
  abandoned: { en: "The work was interrupted. Please try again.", zh: "任务意外中断，请重试" },
  unusable_outline: {
    en: "No outline could be made for this topic. Try wording it differently.",
    zh: "未能为这个主题生成大纲，请换个说法再试",
  },
  unusable_answer: {
    en: "Nothing usable could be written. Please try again.",
    zh: "未能生成可用的内容，请重试",
  },
  unusable_shotlist: {
    en: "The shot list could not be used. Please try again.",
    zh: "生成的分镜无法使用，请重试",
  },
  film_too_long: {
    en: "A microfilm has at most 180 seconds and 36 shots.",
    zh: "微电影最长 180 秒，最多 36 个分镜",
  },
  start_image_required: { en: "Upload the reference picture again.", zh: "请重新上传参考图片" },
  GENERATION_FAILED: { en: "The video service could not make this clip.", zh: "视频服务未能生成这段视频" },
  INSUFFICIENT_CREDIT: {
    en: "The generation service has reached its limit. Please try again later.",
    zh: "生成服务额度不足，请稍后再试",
  },
};

/** A project's `error_message` is a code of the server's, or a sentence of the device's. */
export function explainProjectFailure(errorMessage: string | null): string {
  const code = errorMessage || "unknown";
  return /^\w+$/.test(code)
    ? explainFailure(new BackendError({ code, message: code }), studioRefusals)
    : code;
}
