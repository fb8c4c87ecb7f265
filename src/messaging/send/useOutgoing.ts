import { useMemo } from "react";
import { useObservable } from "@/core/async/useObservable";
import type { OpenChat } from "../chat/openChat";
import { belongsTo, type OutgoingMessage, outgoingMessages } from "./outgoingMessages";

/** The user's own messages of one chat that are still on their way, oldest first. */
export function useOutgoing({ conv, me }: OpenChat) {
  const outgoing = useObservable(outgoingMessages);
  return useMemo(() => outgoing.filter(belongsTo(conv.id, me)), [outgoing, conv.id, me]);
}

/** Whether a message goes no further until it is tried again. */
export const isHeld = (status?: OutgoingMessage["status"]) => status === "unsent" || status === "refused";

/** The user's messages, in whichever chat, that could not be sent. */
export function useUnsentMessages(userId: string | undefined) {
  return useObservable(outgoingMessages).filter(
    ({ message, status }) => isHeld(status) && message.sender_id === userId,
  );
}
