import * as z from "zod/mini";
import { type ChatMessage, chatMessageSchema } from "@/core/chat/messages";
import { parseJson } from "@/platform/text/parseJson";

const pieceSchema = z.object({
  choices: z.tuple([z.object({ delta: z.object({ content: z.string() }) })], z.unknown()),
});
const rowSchema = z.object({ row: chatMessageSchema });
const replacementSchema = z.object({ replaced: z.literal(true), text: z.string() });

type ReplyEvent = { type: "row"; row: ChatMessage } | { type: "piece" | "replacement"; text: string };

async function* lines(body: ReadableStream<Uint8Array>): AsyncGenerator<string> {
  const reader = body.getReader();
  const decoder = new TextDecoder();
  let unfinished = "";
  for (let chunk = await reader.read(); !chunk.done; chunk = await reader.read()) {
    const finished = (unfinished + decoder.decode(chunk.value, { stream: true })).split("\n");
    unfinished = finished.pop() ?? "";
    for (const line of finished) yield line.replace(/\r$/, "");
  }
}

/** The assistant's event stream. Every data line stands alone, so one that cannot be read costs only itself. */
export async function* readReplyStream(body: ReadableStream<Uint8Array>): AsyncGenerator<ReplyEvent> {
  let eventName = "";
  for await (const line of lines(body)) {
    if (line === "") eventName = "";
    else if (line.startsWith("event: ")) eventName = line.slice("event: ".length).trim();
    if (!line.startsWith("data: ") || eventName === "done" || eventName === "error") continue;

    const payload = line.slice("data: ".length);
    if (eventName === "replaced") {
      const replacement = parseJson(payload, replacementSchema);
      if (replacement) yield { type: "replacement", text: replacement.text };
    } else {
      const row = parseJson(payload, rowSchema)?.row;
      if (row) yield { type: "row", row };
      const text = parseJson(payload, pieceSchema)?.choices[0].delta.content;
      if (text) yield { type: "piece", text };
    }
  }
}
