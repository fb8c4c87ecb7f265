export const textRule = "zhAndTw";

export const texts = {
  invitedBy: (host: string) => ({ en: `${host} invited you`, zh: `${host} 邀请你加入会议` }),
  invitation: { en: "Meeting invitation", zh: "会议邀请" },
  nickname: { en: "Nickname (optional)", zh: "昵称（可选）" },
  guest: { en: "Guest", zh: "访客" },
  join: { en: "🎥 Join meeting (no signup)", zh: "🎥 加入会议（无需注册）" },
  speak: { en: "Sign in to speak", zh: "登录后可发言" },
  translated: { en: "Sign in to speak, with live translation", zh: "登录后可发言，并使用实时翻译" },
  getApp: { en: "Get Zumi Chat", zh: "下载 Zumi Chat" },
  notStarted: { en: "Waiting for host...", zh: "会议尚未开始..." },
  signIn: { en: "Sign in", zh: "登录" },
  nobodyOnAir: { en: "Waiting for host...", zh: "等待主持人..." },
  upsellTitle: { en: "You just tried a Zumi Chat AI meeting", zh: "你刚体验了 Zumi Chat AI 会议" },
  upsellLine: { en: "Want your own AI avatar?", zh: "想拥有自己的 My AI 分身吗？" },
  later: { en: "Later", zh: "以后再说" },
};
