import type { Text } from "@/core/language/text";

export const AVATAR_FRAMINGS = ["head", "half", "full"] as const;

export type Framing = (typeof AVATAR_FRAMINGS)[number];

export const AVATAR_FRAMING_LABELS = {
  head: { en: "Head", zh: "头像" },
  half: { en: "Half", zh: "半身" },
  full: { en: "Full", zh: "全身" },
};

/** Width by height. */
export const AVATAR_FRAMING_ASPECT = { head: 1, half: 2 / 3, full: 1 / 2 };

interface MyAIAvatarTemplate {
  id: string;
  name: Text;
  emoji: string;
}

/** The server knows, by the same ids, what each looks like. */
export const MY_AI_AVATAR_TEMPLATES: readonly MyAIAvatarTemplate[] = [
  { id: "realistic-female", name: { en: "Realistic Female", zh: "写实人像 · 女" }, emoji: "👩" },
  { id: "realistic-male", name: { en: "Realistic Male", zh: "写实人像 · 男" }, emoji: "👨" },
  { id: "business-female", name: { en: "Business Female", zh: "商务正装 · 女" }, emoji: "💼" },
  { id: "business-male", name: { en: "Business Male", zh: "商务正装 · 男" }, emoji: "🤵" },
  { id: "anime", name: { en: "Anime Hero", zh: "二次元 · 卡通" }, emoji: "🌸" },
  { id: "abstract", name: { en: "Minimal Geometric", zh: "极简 · 几何" }, emoji: "🔷" },
  { id: "emoji", name: { en: "3D Emoji", zh: "3D Emoji 萌系" }, emoji: "😊" },
  { id: "mascot", name: { en: "Animal Mascot", zh: "动物吉祥物" }, emoji: "🦊" },
];

export function avatarTemplateUrl(backendUrl: string, templateId: string, framing: Framing) {
  return `${backendUrl}/storage/v1/object/public/avatars/templates/${templateId}/${framing}.png`;
}
