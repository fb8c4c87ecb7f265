/**
 * Holds the wording for linking outside accounts in English and Chinese, the messages for refused
 * requests and the instructions that introduce a code. Entries that name a platform or an account
 * are functions returning both languages, so the caller fills in the name first and translates the
 * result.
 */
export const texts = {
  title: { en: "Linked accounts", zh: "外部账号绑定" },
  explanation: {
    en: "Once linked, you can write to your friends on Telegram, Discord or WhatsApp from Zumi, and their answers come back to you here.",
    zh: "绑定后，你可以在 Zumi 内直接给 Telegram / Discord / WhatsApp 上的朋友发消息和视频，他们的回复会自动回流到你的 Zumi 对话。",
  },
  mailbox: { en: "Gmail", zh: "Gmail（邮箱）" },
  link: { en: "Link", zh: "绑定" },
  // Spoken label of a button that shows just "Link"; the name tells the rows apart for a screen
  // reader.
  linkWith: (name: string) => ({ en: `Link ${name}`, zh: `绑定 ${name}` }),
  unlink: { en: "Unlink", zh: "解绑" },
  // Serves both as the button's spoken label and as the title of the confirmation.
  unlinkFrom: (name: string) => ({ en: `Unlink ${name}`, zh: `解绑 ${name}` }),
  unlinkMeans: {
    en: "Messages that are sent to this account will no longer reach you here. The earlier ones are hidden until you link it or another one again.",
    zh: "发给此账号的消息将不再送达这里，此前的对话也会隐藏，重新绑定此账号或其他账号后恢复显示。",
  },
  unlinked: { en: "Unlinked", zh: "已解绑" },
  linked: { en: "Linked", zh: "已绑定" },
  // Takes the finished account name: "+61400000000" gives "Linked: +61400000000".
  linkedAs: (account: string) => ({ en: `Linked: ${account}`, zh: `已绑定：${account}` }),
  notLinked: { en: "Not linked", zh: "未绑定" },
  whatsAppNumber: { en: "WhatsApp number", zh: "WhatsApp 号码" },
  invalidNumber: {
    en: "Enter a valid WhatsApp number with its country code",
    zh: "请输入有效的 WhatsApp 号码（含国家码）",
  },
  sendCode: { en: "Get a code", zh: "发送验证" },
  verification: (label: string) => ({ en: `Verify ${label}`, zh: `${label} 验证` }),
  comeBack: {
    en: "Then come back to this page and refresh it to see the account.",
    zh: "完成后回到本页刷新即可看到绑定状态。",
  },
  done: { en: "Done / Refresh", zh: "已完成 / 刷新" },
};

/**
 * The keys are matched against a failure when it is explained, so they must stay as the backend
 * spells them.
 */
export const refusals = { kyc_required: { en: "Complete the identity check first", zh: "请先完成 KYC" } };

/**
 * Adds to the shared refusals one that concerns the mailbox, and is used for rows without a
 * messenger.
 */
export const gmailRefusals = {
  ...refusals,
  NOT_CONFIGURED: { en: "Gmail is not set up here", zh: "Gmail OAuth 未配置" },
};

/** What comes before the code. */
export const TOKEN_INSTRUCTIONS = {
  line: {
    en: "Add “Zumi Chat” as a friend on LINE (scan the bot's QR code or search its channel ID), then send: ",
    zh: "在 LINE 加好友「Zumi Chat」（扫 Bot QR 或搜 Channel ID），然后发送：",
  },
  messenger: {
    en: "Find the page “Zumi Chat” on Facebook, tap Message, and send this 6-digit code: ",
    zh: "在 Facebook 搜索「Zumi Chat」公共主页，点击发消息，发送下面这个 6 位绑定码：",
  },
};
