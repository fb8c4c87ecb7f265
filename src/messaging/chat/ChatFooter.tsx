/*
 * Connects the composer to the chat: typed texts go to handleSend, and its action keys to
 * useComposerActions, which gets the file pickers and the calls. The timeline and the messages
 * still on their way decide together whether options wait for an answer, and that changes the
 * wording, the length limit and the placeholder of the next text. It also works out why a chat
 * takes no more texts.
 */
import { useSyncExternalStore } from "react";
import { useLanguage } from "@/core/language/LanguageProvider";
import { useText } from "@/core/language/useText";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { AssistedComposer } from "../assist/AssistedComposer";
import { chatAssistant } from "../assist/chatAssistant";
import { unsentTextOf } from "../composer/unsentText";
import type { HandleSend } from "../send/useChatSend";
import { useOutgoing } from "../send/useOutgoing";
import { CALL_ACTIONS, type CallAction } from "./actions/useChatCalls";
import { useComposerActions } from "./actions/useComposerActions";
import { useFilePickers } from "./actions/useFilePickers";
import { areOptionsPending, asOptionAnswer, isUploadRequest } from "./composerRules";
import type { OpenChat } from "./openChat";
import { texts } from "./texts";
import type { Timeline } from "./timeline/timeline";
import { useForwardedFiles } from "./useForwardedFiles";

interface ChatFooterProps {
  timeline: Timeline;
  chat: OpenChat;
  burnMode: boolean;
  aiAssistOn: boolean;
  isClosed: boolean;
  handleSend: HandleSend;
  onCall: (action: CallAction) => void;
}

/** The composer, with everything that its texts and actions set off. */
export function ChatFooter({
  timeline,
  chat,
  burnMode,
  aiAssistOn,
  isClosed,
  handleSend,
  onCall,
}: ChatFooterProps) {
  const t = useText();
  const { lang } = useLanguage();
  const pickers = useFilePickers(chat, timeline, burnMode);
  useForwardedFiles(chat, burnMode);
  const { handleComposerAction, dialogs } = useComposerActions({
    chat,
    timeline,
    handleSend,
    onCall,
    openPicker: pickers.open,
  });
  // The snapshot is a boolean, so new messages redraw the footer only when the answer flips,
  // though the subscription fires more often.
  const unanswered = useSyncExternalStore(timeline.subscribe, () =>
    areOptionsPending(timeline.get(), chat.me),
  );
  // One outgoing message with a status other than "talk" ends the wait before it is stored. With
  // nothing outgoing, `every` is true and the timeline alone decides. useOutgoing stands on the
  // left so that `&&` cannot skip the hook.
  const optionsPending = useOutgoing(chat).every(({ status }) => status === "talk") && unanswered;

  // An empty member list does not prove that the peer has gone, so it does not count as deserted.
  const isDeserted = chat.conv.kind === "direct" && chat.members.length > 0 && !chat.directPeer;
  // Removal wins when both reasons hold.
  const closedBecause = isClosed ? texts.removed : isDeserted ? texts.deserted : undefined;

  async function sendFromComposer(typed: string) {
    // Returning normally counts as sent for the composer, so the request is not put back, though
    // no message goes out.
    if (pickers.materialMode && isUploadRequest(typed)) return pickers.offerMaterialPicker();

    const kept = await handleSend(optionsPending ? t(asOptionAnswer(typed)) : typed);
    // The user has been told why. The rejection makes the composer put the text back.
    if (!kept) throw new Error("The text was refused");
  }

  // `longest` leaves room for the wrapping of an answer. If asOptionAnswer adds 12 characters to
  // an empty text, 12 fewer can be typed, and the wrapped text still fits the limit.
  return (
    <div className="shrink-0 border-t">
      <AssistedComposer
        longest={LONGEST.chat_messages.content - (optionsPending ? t(asOptionAnswer("")).length : 0)}
        aiAssistOn={aiAssistOn}
        assistant={chatAssistant(chat, timeline)}
        unsentText={unsentTextOf(chat.me, chat.conv.id)}
        isCn={lang === "zh"}
        burnMode={burnMode}
        closedBecause={closedBecause && t(closedBecause)}
        placeholder={optionsPending ? t(texts.expressPlaceholder) : undefined}
        hideActionKeys={chat.isMyAI ? CALL_ACTIONS : undefined}
        onSend={sendFromComposer}
        onAction={handleComposerAction}
      />
      {pickers.inputs}
      {dialogs}
    </div>
  );
}
