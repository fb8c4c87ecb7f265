/*
 * Holds the draft of the home ask box and sends it. A signed-in user's text is stored as a message
 * in the My AI chat, then the app moves to that chat while the answer is requested in the
 * background. Storing has to come first, because it yields the chat id that both later steps need.
 * If storing fails, the text returns to the draft; if only the answer fails, a toast offers
 * another try. A guest's text waits for a tap on a toast and is then queued for the companion.
 */
import { useState, useTransition } from "react";
import { useExclusive } from "@/core/async/useExclusive";
import { useOnceShown } from "@/core/async/useOnceShown";
import { currentUserId } from "@/core/auth/session";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { awaitedAnswer } from "@/core/chat/awaitedAnswer";
import { postChatMessage } from "@/core/chat/messages";
import { findOrCreateMyAIChat } from "@/core/chat/myAIChat";
import { chatPath } from "@/core/chat/paths";
import { readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { useNavigate } from "@/ui/frame/useNavigate";
import { toast } from "@/ui/overlays/lazyToast";
import { useMyAICompanion } from "../companion/MyAICompanionProvider";
import { requestAnswer } from "./api";
import { texts } from "./texts";

/** The ask box, which ends in the My AI chat. */
export function useHomeQuestion() {
  const t = useText();
  const navigate = useNavigate();
  const { auth, queueGuestMessage, setMode } = useMyAICompanion();
  const [draft, setDraft] = useState("");
  const [sending, runSend] = useExclusive();
  /** While the chat's code is fetched, which is long after the first question on a slow connection. */
  const [leaving, startLeaving] = useTransition();
  const onceShown = useOnceShown();

  async function myAIChat(userId: string): Promise<string> {
    try {
      return await findOrCreateMyAIChat(userId);
    } catch (error) {
      console.warn("[assistant/home] the My AI chat did not open:", error);
      // The cause stays in the console; what travels on is an Error with a translated text.
      throw new Error(t(texts.noChat));
    }
  }

  /** Gives the chat that holds the question now. */
  async function storeQuestion(content: string): Promise<string> {
    // Emptied before the first await, so that the user can type on while the text is stored. The
    // catch below undoes it.
    setDraft("");
    try {
      const sender_id = await currentUserId();
      if (!sender_id) throw new Error(t(texts.signIn));
      const conversation_id = await myAIChat(sender_id);
      await unwrap(postChatMessage({ conversation_id, sender_id, content_type: "text", content }));
      return conversation_id;
    } catch (error) {
      // The failed text goes before what was typed meanwhile: "buy milk" with "and tea" typed
      // since gives "buy milk and tea". With nothing typed, the trim removes the joining space.
      setDraft((typedSince) => `${content} ${typedSince}`.trim());
      throw error;
    }
  }

  async function ask(text: string) {
    const chatId = await storeQuestion(text);
    onceShown(() => startLeaving(() => void navigate(chatPath(chatId))));
    // Not awaited, so `sending` ends without waiting for the answer.
    void awaitAnswer(chatId, text);
  }

  /** The user is in the chat by now, which shows that My AI is thinking. */
  async function awaitAnswer(chatId: string, text: string) {
    const question = { chatId };
    awaitedAnswer.set(question);
    const { error } = await requestAnswer(chatId, text, readsChinese() ? "zh" : "en");
    // Compared by identity, not by chat id: a late answer must not clear the mark of a newer
    // question in the same chat.
    if (awaitedAnswer.get() === question) awaitedAnswer.set(null);
    if (!error) return;
    console.warn("[assistant/home] ai-chat failed:", error);
    toast.error(t(texts.noAnswer), {
      description: explainFailure(error),
      action: { label: t(texts.tryAgain), onClick: () => awaitAnswer(chatId, text) },
    });
  }

  const report = (error: Error) => toast.error(t(texts.sendFailed), { description: explainFailure(error) });

  /** A guest has no chat to store the text in, but may have it answered by the companion. */
  function offerGuestChat(text: string) {
    function askCompanion() {
      setDraft("");
      queueGuestMessage(text);
      setMode("fullscreen");
    }
    toast.error(t(texts.signIn), {
      id: "home-guest-ask",
      action: { label: t(texts.askAsGuest), onClick: askCompanion },
    });
  }

  function handleSendToMessages() {
    const text = draft.trim();
    if (auth.isLoggedIn) void runSend(() => ask(text).catch(report));
    else offerGuestChat(text);
  }

  return {
    draft,
    setDraft,
    sending: sending || leaving,
    handleSendToMessages,
  };
}
