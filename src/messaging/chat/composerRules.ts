import type { ChatMessage } from "@/core/chat/messages";
import { parseIntentResult } from "@/core/intents/intentResult";
import { type Text, untranslated } from "@/core/language/text";

const UPLOAD_REQUEST_WORDS = [
  ...["上传", "传照片", "传图片", "传视频", "传文件", "我要传", "拍照", "选照片", "选图片", "选文件"],
  ...["upload", "attach", "send photo", "send image", "pick file", "choose file"],
];

export function isUploadRequest(text: string): boolean {
  const lowered = text.toLowerCase();
  return UPLOAD_REQUEST_WORDS.some((word) => lowered.includes(word));
}

/** Whether the newest card offers options that the user has not answered yet. */
export function areOptionsPending(messages: ChatMessage[], me: string): boolean {
  const last = messages.findLast(
    (row) => row.content_type === "intent" || (row.content_type === "text" && row.sender_id === me),
  );
  return last?.content_type === "intent" && parseIntentResult(last.content)?.result_type === "intent_options";
}

/** Marks a typed text as the answer to an options card. The blank or colon tells it from a tapped option. */
export const asOptionAnswer = (text: string): Text =>
  /^(?:我想表达|I want to express)/i.test(text)
    ? untranslated(text)
    : { en: `I want to express: ${text}`, zh: `我想表达 ${text}` };
