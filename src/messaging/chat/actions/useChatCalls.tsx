/*
 * Turns a tap on a call action into a started call, asking for whatever is still open. An action
 * first settles the recipient, from the chat's callable members or a picker, then the kind of
 * call, and ends in callMember, which hands the number to startCall. A single state value holds
 * the pending question, so at most one of the two dialogs is drawn. The caller has to render the
 * returned dialogs for the questions to appear.
 */
import { useState } from "react";
import { toast } from "sonner";
import { CallRecipientPicker } from "@/calls/CallRecipientPicker";
import { useStartCall } from "@/calls/useStartCall";
import type { MemberProfile } from "@/core/chat/people";
import { useText } from "@/core/language/useText";
import { gestureMicStore } from "@/core/voice/gestureMic";
import type { OpenChat } from "../openChat";
import { type CallType, CallTypeChooser } from "./CallTypeChooser";
import { texts } from "./texts";

export const CALL_ACTIONS = ["voice_call", "video_call", "translate_call"] as const;
export type CallAction = (typeof CALL_ACTIONS)[number];

/** What the user still has to choose before a call starts. */
type Question =
  | { ask: "recipient"; action: CallAction }
  | { ask: "type"; callChooser: "video" | "voice"; target: MemberProfile };

/** From a call action to a call: to whom, then of which kind. */
export function useChatCalls(chat: OpenChat) {
  const t = useText();
  const [question, setQuestion] = useState<Question | null>(null);
  const close = () => setQuestion(null);
  const { startCall, callScreen } = useStartCall();

  /** False when the member cannot be called. */
  function callMember(member: MemberProfile, { mode, variant }: CallType = { mode: "audio" }): boolean {
    // Closes before the number is looked at, so that the chooser also goes away when the member
    // has none.
    close();
    if (!member.zumi_number) {
      toast.info(t(texts.noNumber));
      return false;
    }
    void startCall(member.zumi_number, mode, variant);
    return true;
  }

  function runActionWith(action: CallAction, target: MemberProfile) {
    // A voice call needs no further choice and takes callMember's default, audio. The other two
    // ask first: video_call brings up the video chooser, translate_call the voice one.
    if (action === "voice_call") callMember(target);
    else setQuestion({ ask: "type", callChooser: action === "video_call" ? "video" : "voice", target });
  }

  const callMyAI = gestureMicStore.openWithGestureMic;

  function runAction(action: CallAction) {
    // Two entries are enough to tell none, one and several apart; with exactly one callable member
    // the picker is skipped.
    const [first, second] = chat.callableMembers;
    if (chat.isMyAI) callMyAI();
    else if (!first) toast.info(t(texts.noRecipient));
    else if (!second) runActionWith(action, first);
    else setQuestion({ ask: "recipient", action });
  }

  const dialogs = (
    <>
      {question?.ask === "recipient" && (
        <CallRecipientPicker
          open
          callableMembers={chat.callableMembers}
          onClose={close}
          onPick={(member) => runActionWith(question.action, member)}
        />
      )}
      {question?.ask === "type" && (
        <CallTypeChooser
          callChooser={question.callChooser}
          targetName={question.target.display_name}
          onClose={close}
          onPick={(type) => callMember(question.target, type)}
        />
      )}
    </>
  );

  return { runAction, callMember, callMyAI, dialogs, callScreen };
}
