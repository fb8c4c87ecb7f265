/*
 * Stores a question from the home page in the user's chat with the assistant, then either launches
 * a creation task or asks for an answer. The order is fixed: the question is stored, its text is
 * checked for a task, a task that is found is launched, and only then does the app navigate to the
 * chat. An answer is requested after that, and just when no task was found. A guest is offered the
 * companion instead, which gets the text through the shared context.
 */
import { useState, useTransition } from "react";
import { useNavigate } from "react-router";
import { useExclusive } from "@/core/async/useExclusive";
import { currentUserId } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { awaitedAnswer } from "@/core/chat/awaitedAnswer";
import { postChatMessage } from "@/core/chat/messages";
import { findOrCreateMyAIChat } from "@/core/chat/myAIChat";
import { chatPath } from "@/core/chat/paths";
import { readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { cancelIdleTasks, type TaskScope } from "@/studio/tasks/api";
import { launchForChat } from "@/studio/tasks/pendingLaunch";
import { toast } from "@/ui/overlays/lazyToast";
import { useMyAICompanion } from "../companion/MyAICompanionProvider";
import { requestAnswer } from "./api";
import { detectTaskLaunch, type TaskLaunch } from "./taskLaunch";
import { texts } from "./texts";

const post = ({ chatId, userId }: TaskScope, content_type: "text" | "ai", content: string) =>
  postChatMessage({ conversation_id: chatId, sender_id: userId, content_type, content });

/** The ask box and the Video button. Both end in the My AI chat. */
export function useHomeActions() {
  const t = useText();
  const navigate = useNavigate();
  const askToSignIn = useAskToSignIn();
  const { auth, queueGuestMessage, setMode } = useMyAICompanion();
  const [draft, setDraft] = useState("");
  const [sending, runSend] = useExclusive();
  /** While the chat's code is fetched, which is long after the first question on a slow connection. */
  const [leaving, startLeaving] = useTransition();

  /** Does not open the chat yet: on opening, it must find the task that is launched for it. */
  async function myAIChat(): Promise<TaskScope> {
    const userId = await currentUserId();
    if (!userId) throw new Error(t(texts.signIn));
    try {
      return { userId, chatId: await findOrCreateMyAIChat(userId) };
    } catch (error) {
      // The log keeps the cause, while the error passed on carries a translated text for the user.
      console.warn("[assistant/home] the My AI chat did not open:", error);
      throw new Error(t(texts.noChat));
    }
  }

  async function storeQuestion(text: string): Promise<TaskScope> {
    // The box is emptied at once, so that what is typed while the question is being stored can be
    // told from the question itself.
    setDraft("");
    try {
      const chat = await myAIChat();
      await unwrap(post(chat, "text", text));
      return chat;
    } catch (error) {
      // Puts the failed text before what was typed meanwhile: "hello" and "again" become "hello
      // again". With nothing typed since, trim removes the trailing space.
      setDraft((typedSince) => `${text} ${typedSince}`.trim());
      throw error;
    }
  }

  async function launchTask(chat: TaskScope, launch: TaskLaunch) {
    const { error } = await cancelIdleTasks(chat);
    // A cancellation that returns an error is only logged; the new task is launched all the same.
    if (error) console.warn("[assistant/home] earlier drafts were not cancelled:", error);
    await launchForChat(chat, { ...launch, draft_data: { source: "home_nl" } });
    if (launch.task_type === "livestream") await post(chat, "ai", t(texts.livestreamGuidance));
  }

  async function ask(text: string) {
    const chat = await storeQuestion(text);
    const launch = detectTaskLaunch(text);
    // A rejection here reaches the toast through report, but the draft is not restored, as the
    // question is already in the chat.
    if (launch) await launchTask(chat, launch);
    startLeaving(() => void navigate(chatPath(chat.chatId)));
    if (!launch) void awaitAnswer(chat.chatId, text);
  }

  /** The user is in the chat by now, which shows that My AI is thinking. */
  async function awaitAnswer(chatId: string, text: string) {
    // A new object for each question, so that the comparison below can tell whether a later
    // question has taken its place. Without it, the end of an old request would clear the waiting
    // state of a newer one.
    const question = { chatId };
    awaitedAnswer.set(question);
    const { error } = await requestAnswer(chatId, text, readsChinese() ? "zh" : "en");
    if (awaitedAnswer.get() === question) awaitedAnswer.set(null);
    if (!error) return;
    console.warn("[assistant/home] ai-chat failed:", error);
    toast.error(t(texts.noAnswer), { description: explainFailure(error) });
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
    // For a guest the draft stays in the box at first; it is cleared when the toast's action hands
    // the text to the companion.
    if (auth.isLoggedIn) void runSend(() => ask(text).catch(report));
    else offerGuestChat(text);
  }

  async function openVideoTask() {
    try {
      const userId = await currentUserId();
      // Unlike the ask box, this stores no message: it opens the chat with an action in its path.
      if (userId) navigate(chatPath(await findOrCreateMyAIChat(userId), "?action=start_video"));
      else askToSignIn(t(texts.signIn));
    } catch (error) {
      toast.error(t(texts.openFailed), { description: explainFailure(error) });
    }
  }

  return {
    draft,
    setDraft,
    sending: sending || leaving,
    handleSendToMessages,
    openVideoTask,
  };
}
