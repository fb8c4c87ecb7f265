import type { Text } from "@/core/language/text";
import type { VoiceMode } from "./api";
import type { VoiceChatView, VoiceStatus } from "./VoiceChat";

export const texts = {
  mute: { en: "Mute", zh: "静音" },
  unmute: { en: "Unmute", zh: "取消静音" },
  end: { en: "End", zh: "结束" },
  begin: { en: "Start speaking", zh: "开始说话" },
  swap: { en: "Swap", zh: "互换" },
  speaker: { en: "Speaker", zh: "说话方" },
  listener: { en: "Listener", zh: "收听方" },
  transcript: { en: "Transcript", zh: "对话记录" },
  openInNewTab: { en: "Open in new tab", zh: "在新窗口打开" },
};

export function callTitle(mode: VoiceMode, name: string): Text {
  return {
    smart_call: { en: "My AI · Smart Call", zh: "My AI · 智能通话" },
    voice_chat: { en: "My AI · Voice Chat", zh: "My AI · 语音聊天" },
    contestant: { en: `${name} · Voice Call`, zh: `${name} · Voice Call` },
    translate: { en: "Translation Call", zh: "普通翻译通话" },
  }[mode];
}

const STATUS_LINES: Record<VoiceStatus, { emoji: string; label: Text; translating?: Text }> = {
  waiting: {
    emoji: "📞",
    label: { en: "The microphone is off", zh: "麦克风未开启" },
    translating: { en: "Waiting for other person...", zh: "等待对方加入..." },
  },
  connecting: { emoji: "⏳", label: { en: "Connecting...", zh: "连接中..." } },
  listening: {
    emoji: "🎤",
    label: { en: "Listening...", zh: "聆听中..." },
    translating: { en: "Listening...", zh: "请说话..." },
  },
  translating: {
    emoji: "⏳",
    label: { en: "Thinking...", zh: "思考中..." },
    translating: { en: "Translating...", zh: "翻译中..." },
  },
  speaking: {
    emoji: "🔊",
    label: { en: "Speaking...", zh: "回复中..." },
    translating: { en: "Playing translation...", zh: "播放翻译..." },
  },
  idle: { emoji: "⏸", label: { en: "Ready", zh: "就绪" } },
};

export function statusLine(mode: VoiceMode, { status, muted }: VoiceChatView) {
  if (status === "idle" && muted) return { emoji: "🔇", label: { en: "Muted", zh: "已静音" } };
  const { emoji, label, translating } = STATUS_LINES[status];
  return { emoji, label: (mode === "translate" && translating) || label };
}
