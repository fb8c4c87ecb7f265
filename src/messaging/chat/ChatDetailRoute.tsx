import { useState } from "react";
import { useParams } from "react-router";
import { takeForwardedText } from "@/core/chat/forwardedShare";
import { useHideBottomNav } from "@/core/shell/bottomNav";
import { TaskModeProvider } from "@/studio/tasks/TaskModeProvider";
import { useGoBack } from "@/ui/frame/useGoBack";
import { unsentTextOf, withFailedText } from "../composer/unsentText";
import { SignedIn } from "../SignedIn";
import { ChatDetail } from "./ChatDetail";
import { ListedChat } from "./ListedChat";
import { type ChatSwitches, useChatSwitches } from "./useChatSwitches";
import { useOpenChat } from "./useOpenChat";

/** A wide window shows one chat after another in this place. Only the switches carry over. */
export default function ChatDetailRoute() {
  const { conversationId = "" } = useParams();
  const switches = useChatSwitches();
  useHideBottomNav();

  return (
    <SignedIn>
      {(me) => (
        <TaskModeProvider key={`${me}:${conversationId}`} chatId={conversationId} userId={me}>
          <ChatLoader conversationId={conversationId} me={me} switches={switches} />
        </TaskModeProvider>
      )}
    </SignedIn>
  );
}

interface ChatLoaderProps {
  conversationId: string;
  me: string;
  switches: ChatSwitches;
}

function ChatLoader({ conversationId, me, switches }: ChatLoaderProps) {
  const goBack = useGoBack("/home/messages");
  // The composer reads its text as it is first drawn, which a chat known to the device is at once.
  useState(() => {
    const unsentText = unsentTextOf(me, conversationId);
    const draft = unsentText.read();
    const forwarded = takeForwardedText(me, conversationId, draft);
    if (forwarded) unsentText.write(withFailedText(forwarded, draft), false);
  });
  const { store, chat } = useOpenChat(conversationId, me, goBack);
  if (!chat) return <ListedChat conversationId={conversationId} me={me} onBack={goBack} />;
  return <ChatDetail store={store} chat={chat} switches={switches} onBack={goBack} />;
}
