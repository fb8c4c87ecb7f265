import type { ChatMessage } from "@/core/chat/messages";
import { parseIntentResult } from "@/core/intents/intentResult";
import { type Text, untranslated } from "@/core/language/text";

const anyOf = (...lines: string[]) => `(?:${lines.join("|")})`;
const LEADS_IN = anyOf(
  "ok|yes|sure|hi|hello|please|(?:can|could|may) (?:i|you)|i (?:want|need|would like)(?: to)?|i'd like to|i will|i'll|i(?: a|')m going to",
  "let me|let's|help me|we|(?:how|where) (?:do|can) i|(?:want|need|how|where) to|open|now|first|just",
  "好的?|我|们|想|要|给|帮|请|麻烦|可以|能不能|能|怎么|在?[这哪]里?|打开|再|先|来|去|有|让|需要|就|[一几][张个]|[从用](?:手机|相册)|[ ,，]",
  "继续|重新|开始|现在|马上|直接|照片|图片|文件|素材",
);
const UPLOADING = anyOf(
  "upload|attach(?!ed)|(?:send|pick|choose) (?:(?:an?|my|the|some) )?(?:photo|picture|image|file|video)",
  "上传|[传选](?:一?[张个些段下])?(?:照片|图片|视频|文件|素材)|拍照(?=片|上传|[吧吗]?[。！!？?]?$)|传$",
);
/** Only what asks for it: in a story, somebody may well take a picture or upload their mind. */
const UPLOAD_REQUEST = new RegExp(
  `^(?:i have [^,]{1,20} to )?${LEADS_IN}*${UPLOADING}|^把.{1,12}上传|^.{1,6}(?:怎么|在哪里?)上传`,
  "i",
);

export const isUploadRequest = (text: string) => UPLOAD_REQUEST.test(text.trim());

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
