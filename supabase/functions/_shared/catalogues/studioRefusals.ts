/** Why work in the studio failed: what its panel says, and the line in the chat. */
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
  unreadable_result: {
    en: "What the generation service sent cannot be opened. Please try again.",
    zh: "生成服务返回的文件无法打开，请重试",
  },
  start_image_required: { en: "Upload the reference picture again.", zh: "请重新上传参考图片" },
  timed_out: { en: "It took too long. Please try again.", zh: "生成超时，请重试" },
  content_refused: {
    en: "The generation service refuses this content. Change the words or the picture, and try again.",
    zh: "生成服务拒绝了这项内容，请修改文字或更换图片后重试",
  },
  GENERATION_FAILED: { en: "The video service could not make this clip.", zh: "视频服务未能生成这段视频" },
  INSUFFICIENT_CREDIT: {
    en: "The generation service has reached its limit. Please try again later.",
    zh: "生成服务额度不足，请稍后再试",
  },
  BUDGET_EXHAUSTED: {
    en: "Today's limit is reached. Please try again tomorrow.",
    zh: "今日额度已用完，请明天再试",
  },
};
