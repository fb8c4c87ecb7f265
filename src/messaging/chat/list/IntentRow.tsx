/*
 * Draws the result of an intent, read from a message's content, as a card within a bubble of the
 * assistant. An answer given on the card is stored in the message's metadata as its offer, and the
 * card gets it back from there.
 */
import { useMemo } from "react";
import { ChatBubble } from "@/assistant/bubble/ChatBubble";
import { IntentResultBubble } from "@/assistant/intents/IntentResultBubble";
import { parseIntentResult } from "@/core/intents/intentResult";
import { updateMessage } from "../api";
import type { RowProps } from "./OrdinaryRow";

/** An intent's result card. A card acts on the viewer's device, so nobody else's row is ever drawn as one. */
export function IntentRow({ message, me, inOwnMyAIChat, ...actions }: RowProps) {
  // Storing an offer changes the metadata but not the content, so the result is not parsed again
  // and stays the same object. The hook must stand above the early return, as React needs the same
  // hooks at each render.
  const result = useMemo(() => parseIntentResult(message.content), [message.content]);
  if (!result || !inOwnMyAIChat || message.sender_id !== me) return null;
  return (
    <ChatBubble
      role="assistant"
      content=""
      senderName="My AI"
      timestamp={message.created_at}
      onAvatarClick={actions.onAIAvatarClick}
    >
      <IntentResultBubble
        result={result}
        conversationId={message.conversation_id}
        writtenAt={message.created_at}
        answer={message.metadata?.offer}
        onAnswer={(offer) => void updateMessage(message, { metadata: { ...message.metadata, offer } })}
        onResult={actions.onCardResult}
        onUserText={actions.onUserText}
      />
    </ChatBubble>
  );
}
