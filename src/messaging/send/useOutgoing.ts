import { useMemo } from "react";
import { useObservable } from "@/core/async/useObservable";
import type { OpenChat } from "../chat/openChat";
import { belongsTo, outgoingMessages } from "./outgoingMessages";

/** The user's own texts of one chat that are still on their way, oldest first. */
export function useOutgoing({ conv, me }: OpenChat) {
  const texts = useObservable(outgoingMessages);
  return useMemo(() => texts.filter(belongsTo(conv.id, me)), [texts, conv.id, me]);
}

/** The user's texts, in whichever chat, that could not be sent. */
export function useUnsentMessages(userId: string | undefined) {
  return useObservable(outgoingMessages).filter(
    ({ message, status }) => status === "unsent" && message.sender_id === userId,
  );
}
