import { Languages, type LucideIcon, MessageCircle, Mic, Sparkles } from "lucide-react";
import type { useConversations } from "@/assistant/threads/useConversations";
import type { Text } from "@/core/language/text";

export type AIThreads = ReturnType<typeof useConversations>;

/** What the messages page reads of an AI thread. A link can name any type, so `type` is open. */
export interface AIThread {
  id: string;
  type: string;
  title: string;
  contestant_id: string | null;
  last_message: string | null;
  last_message_at: string | null;
  unread_count: number;
}

const AI_THREAD_COLORS = new Map([
  ["my_ai", "#22c55e"],
  ["voice_chat", "#22c55e"],
  ["ai_call", "#8b5cf6"],
  ["contestant_ai", "#22c55e"],
  ["user_chat", "#3b82f6"],
  ["ai_video_studio", "#3b82f6"],
]);

const TYPE_ICONS = new Map<string, { Mark: LucideIcon; color: string }>([
  ["my_ai", { Mark: Sparkles, color: "#22c55e" }],
  ["voice_chat", { Mark: Mic, color: "#22c55e" }],
  ["ai_call", { Mark: Languages, color: "#a78bfa" }],
  ["contestant_ai", { Mark: MessageCircle, color: "#60a5fa" }],
]);

const AI_THREAD_BADGES = new Map<string, Text>([
  ["my_ai", { en: "Personal AI", zh: "我的AI" }],
  ["voice_chat", { en: "Voice Chat", zh: "语音聊天" }],
  ["ai_call", { en: "AI Translator", zh: "AI翻译" }],
  ["contestant_ai", { en: "AI Avatar", zh: "AI分身" }],
  ["ai_video_studio", { en: "AI Video Studio", zh: "AI视频工作室" }],
]);

export const aiThreadColor = (type: string) => AI_THREAD_COLORS.get(type) ?? "#6b7280";
export const aiThreadTypeIcon = (type: string) =>
  TYPE_ICONS.get(type) ?? { Mark: MessageCircle, color: "#9ca3af" };
export const aiThreadBadge = (type: string) => AI_THREAD_BADGES.get(type) ?? { en: "Chat", zh: "聊天" };
