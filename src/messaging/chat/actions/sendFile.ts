import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { textForms } from "@/core/chat/conventions";
import { postChatMessage } from "@/core/chat/messages";
import { pickText } from "@/core/language/text";
import type { OpenChat } from "../openChat";
import type { Timeline } from "../timeline/timeline";
import { uploadFile } from "./api";
import { texts } from "./texts";

const RETRY_SHOWN_MS = 60_000;

export interface UploadTarget {
  chat: OpenChat;
  timeline: Timeline;
}

/** Lets every reader reserve the picture's room before it loads. Null for one that this browser cannot draw. */
async function shapeOf(picture: File) {
  const bitmap = await createImageBitmap(picture).catch(() => null);
  const shape = bitmap && { aspect_ratio: bitmap.width / bitmap.height };
  bitmap?.close();
  return shape;
}

/** The picture stands in the chat while it is on its way. */
async function startPicture({ chat, timeline }: UploadTarget, file: File, id: string) {
  const metadata = await shapeOf(file);
  const local = URL.createObjectURL(file);
  const withdraw = timeline.addOptimistic({
    conversation_id: chat.conv.id,
    sender_id: chat.me,
    media_url: local,
    metadata,
    storedAs: id,
  });
  return {
    messageAt: (url: string) => ({ content_type: "image" as const, content: null, media_url: url, metadata }),
    finish() {
      withdraw();
      URL.revokeObjectURL(local);
    },
  };
}

function startFile({ name }: File) {
  const progress = toast.loading(pickText(texts.uploading(name)));
  return {
    messageAt: (url: string) => ({ content_type: "text" as const, content: textForms.file(name, url) }),
    finish: () => toast.dismiss(progress),
  };
}

/** Sends a picture or a file as a message. One that failed can be sent again, without being picked again. */
export async function sendFile(
  target: UploadTarget,
  file: File,
  kind: "image" | "file",
  id = crypto.randomUUID(),
): Promise<void> {
  const { chat, timeline } = target;
  const { messageAt, finish } = kind === "image" ? await startPicture(target, file, id) : startFile(file);
  try {
    const url = await unwrap(uploadFile(`${chat.me}/chat/${chat.conv.id}`, file));
    const message = { ...messageAt(url), id, conversation_id: chat.conv.id, sender_id: chat.me };
    timeline.insert(await unwrap(postChatMessage(message)));
  } catch (error) {
    toast.error(pickText(texts.fileNotSent(file.name)), {
      description: explainFailure(error),
      duration: RETRY_SHOWN_MS,
      action: { label: pickText(texts.retry), onClick: () => sendFile(target, file, kind, id) },
    });
  } finally {
    finish();
  }
}
