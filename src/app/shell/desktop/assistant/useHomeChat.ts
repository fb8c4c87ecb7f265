import { useState } from "react";
import { useNavigate } from "react-router";
import { toast } from "sonner";
import { dispatchIntent } from "@/assistant/intents/dispatchIntent";
import { useAuth } from "@/core/auth/AuthProvider";
import { readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { isHomePath } from "../pagePaths";
import { askForReply } from "./api";
import { readDispatchResult } from "./readDispatchResult";
import { textRule, texts } from "./texts";
import { useCompanionThread } from "./useCompanionThread";

/** What the shell's composers do with a text: the dispatcher tries it first, then My AI simply answers. */
export function useHomeChat() {
  const t = useText(textRule);
  const navigate = useNavigate();
  const { user } = useAuth();
  const thread = useCompanionThread();
  const [started, setStarted] = useState(false);
  const [unanswered, setUnanswered] = useState(0);

  const besideMessages = () => window.location.pathname.startsWith("/home/messages");

  function reply(text: string) {
    thread.say("ai", text);
    // The messages list keeps the column, so the conversation is out of sight there.
    if (!besideMessages()) return;
    toast("My AI", {
      description: text,
      classNames: { description: "line-clamp-3" },
      action: { label: t(texts.showReply), onClick: () => navigate("/home") },
    });
  }

  async function answer(message: string) {
    const dispatched = readDispatchResult(await dispatchIntent(message, "desktop_composer"));
    if (dispatched?.kind === "reply") return reply(dispatched.text);
    if (dispatched?.kind === "route") {
      thread.say("ai", t(texts.opening));
      return navigate(dispatched.path);
    }

    const { data, error } = await askForReply(
      user && !user.is_anonymous ? "my-avatar-chat" : "chat-completion",
      {
        message,
        history: [],
        language: readsChinese(textRule) ? "zh" : "en",
      },
    );
    if (error) console.error("[app/shell] a message was not sent:", error);
    else reply(data.response || t(texts.tellMore));
  }

  /** Returns at once: spoken phrases follow each other quickly, and are answered side by side. */
  function desktopComposerSend(text: string) {
    const message = text.trim();
    if (!message) return;
    thread.say("user", message);
    setStarted(true);
    if (!isHomePath(window.location.pathname) && !besideMessages()) navigate("/home");

    setUnanswered((count) => count + 1);
    void answer(message).finally(() => setUnanswered((count) => count - 1));
  }

  return { thread, started, answering: unanswered > 0, desktopComposerSend };
}
