import { textForms } from "@/core/chat/conventions";
import type { ChatMessage } from "@/core/chat/messages";
import { uprightPicture } from "@/platform/drawablePicture";
import { fileOf } from "./outgoingFiles";
import { ownRow, type Posting, post } from "./sendContext";
import { type Delivery, reportFailure } from "./sendText";
import { uploadFile } from "./uploadFile";

/** Lets every reader reserve the picture's room before it loads. Null for one that this browser cannot draw. */
async function shapeOf(picture: File) {
  const bitmap = await createImageBitmap(picture).catch(() => null);
  const shape = bitmap && { aspect_ratio: bitmap.width / bitmap.height };
  bitmap?.close();
  return shape;
}

/** How a picture or a file stands in the chat until it is stored. A picture that cannot be drawn is sent as a file. */
export async function describeFile(
  file: File,
  isPicture: boolean,
): Promise<Pick<ChatMessage, "content_type" | "content" | "metadata">> {
  const shape = isPicture && (await shapeOf(file));
  if (!shape) return { content_type: "file", content: `📎 ${file.name}`, metadata: null };
  return { content_type: "image", content: null, metadata: shape };
}

/** Uploads the file and stores its message. Both may be repeated. */
export async function storeFile(send: Posting, message: ChatMessage, file: File): Promise<Delivery> {
  const isPicture = message.content_type === "image";
  // What is sent to My AI may be worked from, by services that don't heed how a picture is to be turned.
  const sent = isPicture && send.conv.kind === "my_ai" ? await uprightPicture(file) : file;
  const { data: url, error } = await uploadFile(`${send.me}/chat/${send.conv.id}`, sent, isPicture);
  // Its sender may have deleted it during the upload.
  if (!fileOf(message.id)) return "refused";
  if (error) return reportFailure(send, error);

  const { error: refusal } = await post(send, {
    ...ownRow(send),
    ...(isPicture
      ? { content_type: "image", content: null, media_url: url, metadata: message.metadata }
      : { content_type: "text", content: textForms.file(file.name, url) }),
  });
  return refusal ? reportFailure(send, refusal) : "stored";
}
