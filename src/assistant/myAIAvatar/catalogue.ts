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
  name: string;
  nameCn: string;
  emoji: string;
}

/** The server knows, by the same ids, what each looks like. */
export const MY_AI_AVATAR_TEMPLATES: readonly MyAIAvatarTemplate[] = [
  { id: "realistic-female", name: "Realistic Female", nameCn: "写实人像 · 女", emoji: "👩" },
  { id: "realistic-male", name: "Realistic Male", nameCn: "写实人像 · 男", emoji: "👨" },
  { id: "business-female", name: "Business Female", nameCn: "商务正装 · 女", emoji: "💼" },
  { id: "business-male", name: "Business Male", nameCn: "商务正装 · 男", emoji: "🤵" },
  { id: "anime", name: "Anime Hero", nameCn: "二次元 · 卡通", emoji: "🌸" },
  { id: "abstract", name: "Minimal Geometric", nameCn: "极简 · 几何", emoji: "🔷" },
  { id: "emoji", name: "3D Emoji", nameCn: "3D Emoji 萌系", emoji: "😊" },
  { id: "mascot", name: "Animal Mascot", nameCn: "动物吉祥物", emoji: "🦊" },
];

export function avatarTemplateUrl(backendUrl: string, templateId: string, framing: Framing) {
  return `${backendUrl}/storage/v1/object/public/avatars/templates/${templateId}/${framing}.png`;
}
