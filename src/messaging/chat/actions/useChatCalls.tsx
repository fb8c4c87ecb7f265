import { useState } from "react";
import { toast } from "sonner";
import type { MemberProfile } from "@/core/chat/people";
import { useText } from "@/core/language/useText";
import { gestureMicStore } from "@/core/voice/gestureMic";
import type { OpenChat } from "../openChat";
import { type CallType, CallTypeChooser } from "./CallTypeChooser";
import { texts } from "./texts";

export const CALL_ACTIONS = ["voice_call", "video_call", "translate_call"] as const;
export type CallAction = (typeof CALL_ACTIONS)[number];

/** What the user still has to choose before a call starts. */
type Question = { ask: "type"; callChooser: "video" | "voice"; target: MemberProfile };

/** From a call action to a call: to whom, then of which kind. */
export function useChatCalls(chat: OpenChat) {
  const t = useText("zhOnly");
  const [question, setQuestion] = useState<Question | null>(null);
  const close = () => setQuestion(null);
  const comingSoon = () => void toast.info(t(texts.comingSoon(t(texts.calls))));

  /** False when the member cannot be called. */
  function callMember(member: MemberProfile, _type: CallType = { mode: "audio" }): boolean {
    close();
    if (!member.zumi_number) {
      toast.info(t(texts.noNumber));
      return false;
    }
    comingSoon();
    return true;
  }

  function runActionWith(action: CallAction, target: MemberProfile) {
    if (action === "voice_call") callMember(target);
    else setQuestion({ ask: "type", callChooser: action === "video_call" ? "video" : "voice", target });
  }

  const callMyAI = gestureMicStore.openWithGestureMic;

  function runAction(action: CallAction) {
    const [first, second] = chat.callableMembers;
    if (chat.isMyAI) callMyAI();
    else if (!first) toast.info(t(texts.noRecipient));
    else if (!second) runActionWith(action, first);
    // The recipient picker belongs here; its choice goes to `runActionWith`.
    else comingSoon();
  }

  const dialogs = question && (
    <CallTypeChooser
      callChooser={question.callChooser}
      targetName={question.target.display_name}
      onClose={close}
      onPick={(type) => callMember(question.target, type)}
    />
  );

  return { runAction, callMember, callMyAI, dialogs };
}
