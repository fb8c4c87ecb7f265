export const texts = {
  notSent: { en: "Message not sent", zh: "消息未发送" },
  notSentTo: (name: string) => ({ en: `Not sent to ${name}`, zh: `未能发送给 ${name}` }),
  openChat: { en: "Open chat", zh: "打开对话" },
  offline: { en: "Check your connection and try again.", zh: "请检查网络后重试。" },
  notMember: { en: "You are not in this conversation", zh: "你不在该会话中" },
  aiFailed: { en: "AI call failed", zh: "AI 调用失败" },
  tryAgain: { en: "Try again", zh: "重试" },
  switchedIntent: { en: "Switched to new intent", zh: "已切换到新意图" },
  videoNotQueued: { en: "The video could not be started", zh: "视频没能开始制作" },
  howToRegenerate: { en: 'Send "regenerate" to try again.', zh: "发送「重新生成」再试一次。" },
  microfilmHint: {
    en: '👆 Please type your story in the "Make Microfilm" panel above and tap "Generate".',
    zh: "👆 请在上方「拍微电影」面板里输入故事并点「开始生成」。",
  },
  generatingVideo: (seconds: number, requested = seconds) => ({
    en: `Okay, generating a video of ${seconds} seconds${requested === seconds ? "" : ` instead of ${requested}`}… this usually takes 60–90 seconds.`,
    zh: `好，开始生成 ${seconds} 秒视频${requested === seconds ? "" : `，而不是 ${requested} 秒`}…大概 60–90 秒，做完会出现在上方预览卡片里。`,
  }),
  fileNotArrived: {
    en: "Your file hasn't arrived, so I haven't started. Send it again, or tell me once more to go on without it.",
    zh: "你的文件还没传上来，所以我还没开始。请重新发送；再跟我说一次，我就不用它直接制作。",
  },
  tellMeMore: { en: "Tell me more?", zh: "嗯，继续说说？" },
  cannotReply: { en: "Sorry, I couldn't reply.", zh: "抱歉，我暂时无法回复。" },
  notCaught: { en: "Hmm, I didn't catch that. Could you try again?", zh: "嗯，我没听清，可以再说一次吗？" },
  rateLimited: { en: "Rate limited", zh: "请求过多，请稍后" },
  noCredits: { en: "AI credits exhausted", zh: "AI 额度不足" },
  replyInterrupted: { en: "My AI was interrupted", zh: "My AI 的回答中断了" },
  restFollows: { en: "Whatever it goes on to write appears here.", zh: "它继续写下的内容会显示在这里。" },
};

export const refusals = {
  false_money_card: {
    en: "This message looks like a transfer or red packet. Please reword it.",
    zh: "这条消息看起来像转账或红包，请换个写法。",
  },
};
