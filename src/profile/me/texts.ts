/*
 * Holds the words of the profile area in English and Chinese, grouped by where they are used.
 * Components pass an entry to the function that useText returns, which picks the language. Entries
 * that depend on a value are functions returning the same pair, so they are called first and
 * translated after. Some keys are also results of the helpers in standing.ts, so renaming one
 * means changing both places.
 */
import type { RefusalWords } from "@/core/backend/explainFailure";
import type { Text } from "@/core/language/text";

/**
 * SecondaryPasswordRow hands this rule to useText, while ProfileQrCard passes "zhOnly" for its
 * caption.
 */
export const textRule = "zhAndTw";

/**
 * The key identifies the refusal and must not be reworded with the text. The message also says
 * what to do next, since trying the same name again would not help.
 */
export const nameRefusals: RefusalWords = {
  reserved_name: {
    en: "That is a name of the app itself. Please choose another, such as your full name.",
    zh: "这是应用自身使用的名称，请换一个，例如你的全名。",
  },
};

/**
 * creatorPrompt and biometricPrompt share one shape of title, note and action, so the same markup
 * can draw either. Keep the three fields together when adding a prompt. scanToAdd serves both as
 * the visible caption under the QR code and as the label of the code itself.
 */
export const texts = {
  title: { en: "Me", zh: "我的" },
  settings: { en: "Settings", zh: "设置" },
  editAvatar: { en: "Edit avatar", zh: "编辑头像" },
  displayName: { en: "Display name", zh: "昵称" },
  setName: { en: "Tap to set name", zh: "点击设置昵称" },
  nameFailed: { en: "Your name was not saved", zh: "昵称保存失败" },
  guest: { en: "Guest", zh: "访客" },
  copyNumber: { en: "Copy number", zh: "复制号码" },
  copied: { en: "Copied ✓", zh: "已复制 ✓" },
  showQr: { en: "QR", zh: "二维码" },
  hideQr: { en: "Hide", zh: "收起" },
  scanToAdd: { en: "Scan to add me", zh: "扫我加好友" },
  active: { en: "Active", zh: "已激活" },
  pending: { en: "Pending", zh: "待激活" },
  bTotal: { en: "B Total", zh: "B 累计" },
  cTotal: { en: "C Total", zh: "C 累计" },
  unread: { en: "Some of your details could not be loaded.", zh: "部分信息加载失败" },
  retry: { en: "Try again", zh: "重试" },
  browsingAsGuest: { en: "🎭 Browsing as Guest", zh: "🎭 正在以访客身份浏览" },
  registerToUnlock: {
    en: "Register to unlock Zumi number, points & voting",
    zh: "注册即可解锁 Zumi 号、积分和投票",
  },
  register: { en: "Register Now →", zh: "立即注册 →" },
  signIn: { en: "I have an account", zh: "我已有账号" },
  creatorPrompt: {
    title: { en: "Upgrade to Creator", zh: "升级为创作者" },
    note: { en: "Unlock higher-tier numbers and auctions", zh: "解锁高等级号码交易和拍卖" },
    action: { en: "Upgrade L2 →", zh: "升级 L2 →" },
  },
  biometricPrompt: {
    title: { en: "Add biometric in 30s", zh: "30 秒添加生物识别" },
    note: { en: "Fingerprint / Face ID · safest L1 verification", zh: "指纹 / Face ID · 最安全的 L1 认证" },
    action: { en: "Add now →", zh: "立即添加 →" },
  },
  avatar: { en: "🎨 My AI Avatar", zh: "🎨 My AI Avatar" },
  avatarNote: { en: "3 framings · Design →", zh: "3 种构图 · 去设计 →" },
  voice: { en: "🎙️ Voice Clone", zh: "🎙️ 声音克隆" },
  voiceNote: { en: "30s · Clone voice →", zh: "30 秒 · 克隆声音 →" },
  myAdmin: { en: "My Admin", zh: "我的管理" },
  myAdminNote: {
    en: "Identity · Circles · Wallet · Apps in one place",
    zh: "身份 · 商圈 · 钱包 · 应用，一站管理",
  },
  numberMarket: { en: "Number Market", zh: "号码市场" },
  invite: { en: "Invite Friends", zh: "邀请好友" },
  myPosts: { en: "My Posts", zh: "我发布的" },
  viewAll: { en: "View All →", zh: "查看全部 →" },
};

/**
 * The keys of kycStates are the three results of kycStateOf: "approved" leads to passed,
 * "manual_review" to review, and any status it doesn't know, or none, to open. Each state needs
 * both a note and a badge.
 */
export const menuTexts = {
  benefitNumber: { en: "My Benefit Number", zh: "我的权益号" },
  kycPassed: { en: "KYC ✓", zh: "KYC ✓" },
  kycRequired: { en: "KYC required", zh: "需完成 KYC" },
  chooseNumber: { en: "Not set · tap to choose", zh: "未设置 · 点击选择" },
  noNumber: { en: "No Zumi number yet", zh: "还没有 Zumi 号" },
  switchNumber: { en: "Switch", zh: "切换" },
  wallet: { en: "My Wallet", zh: "我的钱包" },
  points: { en: "Points Detail", zh: "积分明细" },
  // Both amounts arrive as strings, so the caller formats them beforehand: "1,200" and "30" give
  // "Active 1,200 · Pending 30".
  pointsNote: (active: string, pending: string) => ({
    en: `Active ${active} · Pending ${pending}`,
    zh: `已激活 ${active} · 待激活 ${pending}`,
  }),
  vip: { en: "VIP Membership", zh: "VIP 会员" },
  // vipSummary calls this only while the count is above zero. With 30 of 100 members it passes 70,
  // giving "70 more for Associate". Chinese names the rung before the count, so each language
  // needs its whole sentence.
  towards: (rung: Text, missing: number) => ({
    en: `${missing} more for ${rung.en}`,
    zh: `升级至 ${rung.zh} 还需 ${missing} 人`,
  }),
  // Used once nothing is missing, though the level itself has not moved up: 130 of 100 members
  // reads "Associate reached" beside the name of the current level.
  earned: (rung: Text) => ({ en: `${rung.en} reached`, zh: `已达到 ${rung.zh}` }),
  topTier: { en: "Top tier", zh: "最高等级" },
  circle: { en: "My Circle", zh: "我的商圈" },
  // Unlike pointsNote, this takes plain numbers and adds no separators: 1200 appears as "1200".
  circleNote: (first: number, second: number) => ({
    en: `B 1st ${first} · C 2nd ${second}`,
    zh: `B 第一商圈 ${first} · C 第二商圈 ${second}`,
  }),
  kyc: { en: "KYC Verification", zh: "KYC 身份认证" },
  kycStates: {
    passed: {
      note: { en: "Verified · View details", zh: "已认证 · 查看详情" },
      badge: { en: "Verified", zh: "已认证" },
    },
    review: { note: { en: "Under review", zh: "审核中" }, badge: { en: "Pending", zh: "待审核" } },
    open: {
      note: { en: "Not verified · Unlock more", zh: "未认证 · 解锁更多功能" },
      badge: { en: "Verify", zh: "去认证" },
    },
  },
  secondaryPassword: { en: "Secondary Password", zh: "二级密码" },
  secondaryPasswordNote: { en: "For Admin login, not for payments", zh: "用于 Admin 登录，不用于支付" },
  set: { en: "Set", zh: "已设置" },
  notSet: { en: "Not Set", zh: "未设置" },
};

/**
 * email and phone label contact details here. The same keys in SIGNUP_METHODS name ways of signing
 * up, such as "Email & Password", so the two sets can't stand in for each other.
 */
export const accountTexts = {
  title: { en: "Account & Verification", zh: "账号与验证" },
  purpose: { en: "Used for account recovery and security", zh: "用于找回账号和安全保护" },
  warning: {
    en: "Email and phone must be real and valid — otherwise you will not be able to recover your Zumi account if you lose this device or biometric access.",
    zh: "邮箱和手机号必须真实有效，否则一旦丢失本设备或生物识别失效，你将无法找回 Zumi 账号。",
  },
  email: { en: "Email", zh: "邮箱" },
  phone: { en: "Phone", zh: "手机号" },
  notLinked: { en: "Not linked", zh: "未绑定" },
  linked: { en: "Linked", zh: "已绑定" },
  verified: { en: "Verified", zh: "已验证" },
  biometric: { en: "Fingerprint / Face ID", zh: "指纹 / Face ID" },
  bound: { en: "Bound · quick sign-in enabled", zh: "已绑定 · 可快捷登录" },
  tapToBind: {
    en: "Tap to bind now — confirm with fingerprint/Face ID",
    zh: "点击立即绑定，用指纹/Face ID 确认",
  },
  deviceUnsupported: { en: "Device not supported", zh: "设备不支持" },
  on: { en: "On", zh: "已开启" },
  bindNow: { en: "Bind now →", zh: "立即绑定 →" },
  unsupported: { en: "Biometric not supported on this device", zh: "此设备不支持生物识别" },
  bindDone: { en: "✅ Biometric bound", zh: "✅ 生物识别已绑定" },
  bindFailed: { en: "Failed to bind, please retry", zh: "绑定失败，请重试" },
  password: { en: "Login Password", zh: "登录密码" },
  passwordNote: { en: "Lets you sign in on another device", zh: "用于在其他设备上登录" },
  passwordNeeded: {
    en: "If you lose this device, you need it to get back in",
    zh: "丢失本设备后，需凭密码重新登录",
  },
  setPassword: { en: "Set now →", zh: "立即设置 →" },
  signupMethod: { en: "Signup Method", zh: "注册方式" },
  standardSignup: { en: "Standard", zh: "标准账号" },
};

/**
 * Looked up with the result of signupMethodOf, which builds "passkey_email" or "passkey_phone"
 * from the stored contact type. The unknown key type lets untyped user metadata be looked up
 * without a cast. A method that is not listed gives undefined, so a caller has to allow for a
 * missing name.
 */
export const SIGNUP_METHODS = new Map<unknown, Text>([
  ["passkey", { en: "Passkey", zh: "指纹/Face ID" }],
  ["passkey_email", { en: "Email + Passkey", zh: "邮箱 + 指纹/Face ID" }],
  ["passkey_phone", { en: "Phone + Passkey", zh: "手机号 + 指纹/Face ID" }],
  ["google", { en: "Google", zh: "Google" }],
  ["apple", { en: "Apple", zh: "Apple" }],
  ["email", { en: "Email & Password", zh: "邮箱密码" }],
  ["phone", { en: "Phone & Password", zh: "手机号密码" }],
]);
