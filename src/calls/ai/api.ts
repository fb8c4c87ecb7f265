import { deviceClock } from "@/assistant/voiceChat/deviceClock";
import { currentUserId } from "@/core/auth/session";
import { callApi } from "@/core/backend/callApi";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { postChatMessage } from "@/core/chat/messages";
import { findOrCreateMyAIChat } from "@/core/chat/myAIChat";

export interface AICallTurn {
  role: "user" | "assistant";
  content: string;
}

/** The assistant's answer; empty when there is none. */
export async function requestAIReply(message: string, history: AICallTurn[], chatId: string | null) {
  const { data, error } = await callApi("my-avatar-chat", {
    message,
    history,
    ...deviceClock(),
    mode: "voice",
    conversation_id: chatId,
  });
  // To ask again, as after other failures, would not help today.
  if (error?.code === "BUDGET_EXHAUSTED") return explainFailure(error);
  return data?.response.trim() ?? "";
}

/** The call's record in the user's My AI chat. A failure here never stops the call. */
export function createCallLog(title: string) {
  let chat: { id: string; userId: string } | null = null;
  // Writes take turns, so that a quick answer cannot overtake its question.
  let queue: Promise<unknown> = Promise.resolve();

  function inTurn(write: () => Promise<unknown>) {
    queue = queue
      .then(write)
      .catch((error) => console.warn("[calls/ai] a line was not written to the chat:", error));
  }

  async function ensureAICallConversation() {
    const userId = await currentUserId();
    if (userId) chat ??= { id: await findOrCreateMyAIChat(userId, title), userId };
    return chat;
  }

  return {
    chatId: () => chat?.id ?? null,
    prepare: () => inTurn(ensureAICallConversation),
    logAICallTurn: ({ role, content }: AICallTurn) =>
      inTurn(async () => {
        const target = await ensureAICallConversation();
        if (!target) return;
        const content_type = role === "user" ? "text" : "ai";
        await unwrap(
          postChatMessage({ conversation_id: target.id, sender_id: target.userId, content_type, content }),
        );
      }),
  };
}
