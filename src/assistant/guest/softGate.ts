/*
 * Decides which sign-up offer a guest's text calls for and supplies its wording. Keywords in the
 * text give a first guess, which is weighed against the intent that the server reports. The chosen
 * kind is then turned into a message, two button labels and a reply for declining. No state is
 * kept between calls.
 */
import { toSimplified } from "../../../supabase/functions/_shared/catalogues/simplified";
import type { CompanionLanguage } from "../companion/language";

/**
 * The order is a priority: a text with keywords of several kinds gets the first of them, so "draw
 * me, then sign up" gives image.
 */
const KINDS = ["image", "video", "voice", "register"] as const;

/** Something that a guest asks for and only an account can have. */
export type SoftGateKind = (typeof KINDS)[number];

/**
 * Entries must be in lower case and simplified characters, because the text is converted to that
 * form before the search.
 */
const GUEST_INTENT_KEYWORDS: Record<SoftGateKind, string[]> = {
  image: [
    "生图",
    "画",
    "画一张",
    "头像",
    "p图",
    "logo",
    "海报",
    "draw",
    "image",
    "picture",
    "avatar",
    "poster",
    "generate a",
    "make me a",
  ],
  video: ["视频", "影片", "短片", "剪辑", "做个视频", "video", "clip", "reel", "short film"],
  voice: ["配音", "声音", "克隆我的声音", "voice clone", "tts", "speak as", "clone my voice"],
  register: [
    "注册",
    "带我注册",
    "怎么注册",
    "开账号",
    "开户",
    "创建账号",
    "注册账号",
    "register",
    "sign up",
    "signup",
    "create account",
    "create an account",
    "make an account",
  ],
};

const FEATURES: Record<SoftGateKind, Record<CompanionLanguage, string>> = {
  image: { en: "image generation", zh: "生图" },
  video: { en: "short videos", zh: "短视频" },
  voice: { en: "voice cloning", zh: "声音克隆" },
  register: { en: "more features", zh: "更多功能" },
};

export function detectGuestIntent(text: string): SoftGateKind | null {
  // "我要註冊" becomes "我要注册" here and so contains the register keyword "注册".
  const lowered = toSimplified(text.toLowerCase());
  return KINDS.find((kind) => GUEST_INTENT_KEYWORDS[kind].some((word) => lowered.includes(word))) ?? null;
}

export function pickSoftGate(
  serverIntent: string,
  keywordIntent: SoftGateKind | null,
): SoftGateKind | undefined {
  // Without this line, "a logo, please" with the server intent register would give image.
  if (serverIntent === "register") return "register";
  // A server intent that is no gate kind, such as "chat", finds nothing and gives undefined.
  return keywordIntent ?? KINDS.find((kind) => kind === serverIntent);
}

interface SoftGateTexts {
  message: string;
  primary: string;
  secondary: string;
  /** What My AI says after the secondary button. */
  declineReply: string;
}

export function companionSoftGate(kind: SoftGateKind, language: CompanionLanguage): SoftGateTexts {
  const feature = FEATURES[kind][language];
  return language === "zh"
    ? {
        message: `当然可以啊 😊 不过您注册后，我就能帮您制作更好的${feature}了。需不需要我帮您注册？`,
        primary: "需要，帮我注册",
        secondary: "我自己注册",
        declineReply: "好的，注册完回来，我在这里等着您 👋",
      }
    : {
        message: `Of course 😊 But once you sign up, I can help you with better ${feature}. Want me to help you register?`,
        primary: "Yes, help me register",
        secondary: "I'll register myself",
        declineReply: "Got it — come back once you're signed up, I'll be right here 👋",
      };
}
