import { useMemo } from "react";
import { useObservable } from "@/core/async/useObservable";
import type { OpenChat } from "../chat/openChat";
import { belongsTo, outgoingMessages } from "./outgoingMessages";

/** The user's own messages of one chat that are still on their way, oldest first. */
export function useOutgoing({ conv, me }: OpenChat) {
  const outgoing = useObservable(outgoingMessages);
  return useMemo(() => outgoing.filter(belongsTo(conv.id, me)), [outgoing, conv.id, me]);
}

/** The user's messages, in whichever chat, that could not be sent. */
export function useUnsentMessages(userId: string | undefined) {
  return useObservable(outgoingMessages).filter(
    ({ message, status }) => status === "unsent" && message.sender_id === userId,
  );
}
