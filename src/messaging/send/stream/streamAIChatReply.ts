import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { BackendError } from "@/core/backend/outcome";
import { requestReplyStream, rewriteReply } from "../api";
import { reply, type Send } from "../sendContext";
import { texts } from "../texts";
import { createPacedWriter } from "./pacedWriter";
import { readReplyStream } from "./readReplyStream";

function refusalText({ language }: Send, status: number | undefined, error: unknown): string {
  if (status === 429) return texts.rateLimited[language];
  if (status === 402) return texts.noCredits[language];
  return explainFailure(error);
}

/** The one row of a reply: the first write creates it, and later ones replace its text. */
function growingRow(send: Send): (text: string) => Promise<void> {
  let row: { id: string } | "missing" | "failed" = "missing";
  return async (text) => {
    if (row === "failed") return;
    if (row !== "missing") return rewriteReply(row.id, text);

    const { data, error } = await reply(send, text);
    row = data ?? "failed";
    send.setThinking(false);
    if (error) toast.error(texts.replyNotStarted[send.language], { description: explainFailure(error) });
  };
}

/** Free conversation: the answer grows in one row while it arrives, on every screen that shows the chat. */
export async function streamAIChatReply(send: Send): Promise<true> {
  const { data: response, error, status } = await requestReplyStream(send);
  if (error && !status) throw new BackendError(error);
  if (!response?.body) {
    await reply(send, texts.cannotReply);
    toast.error(refusalText(send, status, error));
    return true;
  }

  const writer = createPacedWriter(growingRow(send));
  let pieces = "";
  let replacement: string | undefined;
  try {
    for await (const { type, text } of readReplyStream(response.body)) {
      if (type === "replacement") replacement = text;
      else {
        pieces += text;
        writer.update(pieces);
      }
    }
  } finally {
    // Also when the connection broke: what has arrived is kept.
    await writer.finish((replacement ?? pieces) || texts.notCaught[send.language]);
  }
  return true;
}
