import { withoutMarkdown } from "@/assistant/bubble/renderMiniMarkdown";
import type { Text } from "@/core/language/text";

/** The fixed labels that the backend writes, in English, in place of a message that is not a text. */
const CHINESE_LABELS = new Map([
  ["➕ New member", "➕ 新成员"],
  ["🔥 Burn after reading", "🔥 阅后即焚"],
  ["📷 Photo", "📷 图片"],
  ["🎬 Video", "🎬 视频"],
  ["🎤 Audio", "🎤 语音"],
  ["📎 File", "📎 文件"],
  ["✨ Card from My AI", "✨ My AI 卡片"],
  ["📅 Meeting invitation", "📅 会议邀请"],
  ["🧧 Red packet", "🧧 红包"],
  ["💸 Transfer", "💸 转账"],
]);

const LIKE_A_LABEL = /^\W{0,9}(?:➕|🧧|💸|🔥|📷|🎬|🎤|📎|✨|📅)/u;

/** What somebody outside wrote announces none of the app's cards. The backend quotes it so in the chats' own rows. */
export const quoteLabel = (text: string) => (LIKE_A_LABEL.test(text) ? `“${text}”` : text);

export function previewText(preview: string | null): Text {
  const en = withoutMarkdown(preview ?? "");
  return { en, zh: CHINESE_LABELS.get(en) ?? en };
}
