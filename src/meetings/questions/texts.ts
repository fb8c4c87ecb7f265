export const textRule = "zhAndTw";

export const texts = {
  hostTitle: { en: "Q&A · Host", zh: "Q&A · 主持人" },
  askTitle: { en: "Q&A · Ask", zh: "Q&A · 提问" },
  none: { en: "No questions yet", zh: "还没有问题" },
  peopleAsked: (count: number) => ({ en: `${count} people asked`, zh: `${count} 人问了这个问题` }),
  promote: { en: "Promote (notify all)", zh: "公开（通知所有人）" },
  promoted: { en: "Promoted", zh: "已公开" },
  promoteFailed: { en: "Promote failed", zh: "公开失败" },
  hostTakes: { en: "The host shared a question", zh: "主持人公开了一个问题" },
  askHost: { en: "Ask the host a question", zh: "向主持人提问" },
  placeholder: { en: "Ask the host...", zh: "向主持人提问..." },
  send: { en: "Send", zh: "发送" },
  submitted: (count: number) =>
    count > 1
      ? { en: `Submitted, ${count} people asked too`, zh: `已提交，共 ${count} 人问了这个问题` }
      : { en: "Submitted", zh: "已提交" },
  submitFailed: { en: "Submit failed", zh: "提交失败" },
};
