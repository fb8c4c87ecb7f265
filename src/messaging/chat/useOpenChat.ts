import { useEffect, useEffectEvent, useMemo, useState } from "react";
import { toast } from "sonner";
import { useObservable } from "@/core/async/useObservable";
import { useHiddenPast } from "@/core/auth/HiddenPast";
import { pickText } from "@/core/language/text";
import { describeChat } from "./openChat";
import { texts } from "./texts";
import { createChatStore } from "./timeline/chatStore";
import { type ChatProblem, followChat } from "./timeline/followChat";

/** Follows one chat for the life of the component; `chat` is null until there is something to draw. */
export function useOpenChat(conversationId: string, me: string, onUnavailable: () => void) {
  const [store] = useState(() => createChatStore({ conversation_id: conversationId, user_id: me }));
  const hiddenPast = useHiddenPast();
  const report = useEffectEvent(({ reason, fatal }: ChatProblem) => {
    const isMissing = reason === "notFound" || reason === "notMember";
    toast.error((isMissing && hiddenPast) || pickText(texts[reason]));
    if (fatal) onUnavailable();
  });

  useEffect(() => followChat(store, (problem) => report(problem)), [store]);

  const conv = useObservable(store.conv);
  const members = useObservable(store.members);
  const chat = useMemo(() => conv && describeChat(conv, members, me), [conv, members, me]);
  return { store, chat };
}
