import { useSyncExternalStore } from "react";
import { useLanguage } from "@/core/language/LanguageProvider";
import { useText } from "@/core/language/useText";
import { ChatComposer } from "../composer/ChatComposer";
import type { HandleSend } from "../send/useChatSend";
import { CALL_ACTIONS, type CallAction } from "./actions/useChatCalls";
import { useComposerActions } from "./actions/useComposerActions";
import { useFilePickers } from "./actions/useFilePickers";
import { areOptionsPending, asOptionAnswer, isUploadRequest } from "./composerRules";
import type { OpenChat } from "./openChat";
import { texts } from "./texts";
import type { Timeline } from "./timeline/timeline";

interface ChatFooterProps {
  timeline: Timeline;
  chat: OpenChat;
  burnMode: boolean;
  handleSend: HandleSend;
  onCall: (action: CallAction) => void;
}

/** The composer, with everything that its texts and actions set off. */
export function ChatFooter({ timeline, chat, burnMode, handleSend, onCall }: ChatFooterProps) {
  const t = useText("zhOnly");
  const { lang } = useLanguage();
  const pickers = useFilePickers(chat, timeline);
  const { handleComposerAction, dialogs } = useComposerActions({
    chat,
    timeline,
    handleSend,
    onCall,
    openPicker: pickers.open,
  });
  const optionsPending = useSyncExternalStore(timeline.subscribe, () =>
    areOptionsPending(timeline.get(), chat.me),
  );

  async function sendFromComposer(typed: string) {
    if (pickers.materialMode && isUploadRequest(typed)) return pickers.offerMaterialPicker();

    const content = optionsPending ? asOptionAnswer(typed) : typed;
    const withdraw = timeline.addOptimistic({ conversation_id: chat.conv.id, sender_id: chat.me, content });
    const stored = await handleSend(content);
    withdraw();
    // The user has been told why. The rejection makes the composer put the text back.
    if (!stored) throw new Error("The text was not sent");
  }

  return (
    <div className="shrink-0 border-t">
      {/* The AI assist bar belongs here, above the composer whose text it reads and replaces. */}
      <ChatComposer
        isCn={lang === "zh"}
        burnMode={burnMode}
        placeholder={optionsPending ? t(texts.expressPlaceholder) : undefined}
        hideActionKeys={chat.isMyAI ? CALL_ACTIONS : undefined}
        onSend={sendFromComposer}
        onAction={handleComposerAction}
        className="mx-auto w-full max-w-wide border-t-0"
      />
      {pickers.inputs}
      {dialogs}
    </div>
  );
}
