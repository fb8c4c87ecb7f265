import { useState } from "react";
import { toast } from "sonner";
import type { CompanionMessage } from "@/assistant/companion/companionStore";
import { useMyAICompanion } from "@/assistant/companion/MyAICompanionProvider";
import { dispatchIntent } from "@/assistant/intents/dispatchIntent";
import { knownUserId, useAuthReady } from "@/core/auth/session";
import { explainFailure } from "@/core/backend/explainFailure";
import { readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { useIsStillHere, useNavigate } from "@/ui/frame/useNavigate";
import { isHomePath } from "../pagePaths";
import { askForReply, type Turn } from "./api";
import { textRule, texts } from "./texts";

const READING_TIME_MS = 10_000;

const turnOf = ({ from, text }: CompanionMessage): Turn => ({
  role: from === "user" ? "user" : "assistant",
  content: text,
});

/**
 * The conversation with My AI on the home page, for all the shell's composers. The dispatcher tries each text first,
 * then My AI simply answers. The companion holds the messages, so they outlast the shell.
 */
export function useHomeChat() {
  const t = useText(textRule);
  const navigate = useNavigate();
  const isStillHere = useIsStillHere();
  const { accountId } = useAuthReady();
  const { messages, addMessage, triggerGate, setMode } = useMyAICompanion();
  const [started, setStarted] = useState(false);
  const [unanswered, setUnanswered] = useState(0);

  const besideMessages = () => window.location.pathname.startsWith("/home/messages");
  const say = (text: string) => addMessage({ from: "ai", variant: "ai", text });

  /** The messages list keeps the column, so the conversation is out of sight there. */
  function announce(description: string) {
    if (!besideMessages()) return;
    toast("My AI", {
      description,
      duration: READING_TIME_MS,
      classNames: { description: "line-clamp-3" },
      action: { label: t(texts.showReply), onClick: () => navigate("/home") },
    });
  }

  function reply(text: string) {
    say(text);
    announce(text);
  }

  /** Whoever signs in next must neither read a late answer nor have its card act for them. */
  const hasAskerLeft = async () => accountId !== null && (await knownUserId()) !== accountId;

  async function answer(message: string, earlier: CompanionMessage[]) {
    // It may answer what My AI has asked back.
    const last = earlier.findLast(({ from, intent }) => from === "user" || intent)?.intent;
    const intent = await dispatchIntent(message, "desktop_composer", { last });
    if (await hasAskerLeft()) return;
    if (intent) {
      addMessage({ from: "ai", variant: "ai", text: "", intent });
      // A card acts where it is drawn. Whoever has opened a chat meanwhile, or writes on, would lose their words.
      const field = document.activeElement;
      const writes = field instanceof HTMLTextAreaElement && field.value !== "";
      if (besideMessages() && isStillHere() && !writes) navigate("/home");
      else announce(t(texts.answered));
      return;
    }

    const history = earlier.map(turnOf);
    const { data, error } = await askForReply(accountId ? "my-avatar-chat" : "chat-completion", {
      message,
      history,
      language: readsChinese(textRule) ? "zh" : "en",
    });
    if (await hasAskerLeft()) return;
    if (!error) return reply(data.response || t(texts.tellMore));
    if (error.code === "FORBIDDEN") {
      // A guest's free turns are used up, and an account has more.
      triggerGate();
      return setMode("fullscreen");
    }
    toast.error(t(texts.noAnswer), {
      description: explainFailure(error),
      action: { label: t(texts.tryAgain), onClick: () => awaitAnswer(message, earlier) },
    });
  }

  function awaitAnswer(message: string, earlier: CompanionMessage[]) {
    setUnanswered((count) => count + 1);
    void answer(message, earlier).finally(() => setUnanswered((count) => count - 1));
  }

  /** Returns at once: spoken phrases follow each other quickly, and are answered side by side. */
  function desktopComposerSend(text: string) {
    const message = text.trim();
    if (!message) return;
    addMessage({ from: "user", variant: "user", text: message });
    setStarted(true);
    if (!isHomePath(window.location.pathname) && !besideMessages()) navigate("/home");
    awaitAnswer(message, messages);
  }

  return { messages, started, answering: unanswered > 0, desktopComposerSend };
}
