import { useEffect, useEffectEvent, useRef, useState } from "react";
import { lastingText } from "@/core/chat/lastingText";
import { useShellMode } from "@/core/shell/shellMode";
import { useSeen } from "@/ui/actions/useSeen";
import { useResizingKeyboard } from "@/ui/frame/useResizingKeyboard";
import { ChatComposer, type ChatComposerProps } from "../composer/ChatComposer";
import { type UnsentText, withFailedText } from "../composer/unsentText";
import { AIAssistBar } from "./AIAssistBar";
import { type AssistAction, type Assistant, offerAnswer, offerUndo, runAssistAction } from "./assistActions";

interface AssistedComposerProps
  extends Omit<ChatComposerProps, "initialText" | "isUnseen" | "onTextChange" | "className"> {
  aiAssistOn: boolean;
  assistant: Assistant;
  unsentText: UnsentText;
  tint?: string;
}

interface Field {
  read: () => string;
  replace: (text: string) => void;
}

/** Those on the screen, by their unsent text. Whoever has left a chat and come back has a new one there. */
const shownFields = new Map<string, Field>();

const replacedBy =
  (text: string) =>
  ({ count }: { count: number }) => ({ text, count: count + 1 });

/** The composer under the assist bar, which reads and replaces its text. Hiding the bar stops no action. */
export function AssistedComposer({
  aiAssistOn,
  assistant,
  unsentText,
  tint,
  onSend,
  burnMode = false,
  ...composer
}: AssistedComposerProps) {
  // On a phone the focus would raise the keyboard over the messages.
  const onDesktop = useShellMode() === "desktop";
  useResizingKeyboard();
  const typed = useRef("");
  const isShown = useRef(false);
  const [busy, setBusy] = useState<AssistAction | null>(null);
  // The count makes a new composer, so an answer replaces the typed text even if it equals the last one.
  const [injected, setInjected] = useState(() => ({ text: unsentText.read(), count: 0 }));
  // Whoever presses "Send" just then means what stood there before.
  const isSeen = useSeen(String(injected.count));

  useEffect(() => {
    isShown.current = true;
    shownFields.set(unsentText.key, {
      read: () => typed.current,
      replace: (text) => setInjected(replacedBy(text)),
    });
    return () => {
      isShown.current = false;
      shownFields.delete(unsentText.key);
    };
  }, [unsentText.key]);

  // What was typed for keeps may become a burn message before it is sent, and the other way round.
  const keep = useEffectEvent((burn: boolean) => unsentText.write(typed.current, burn));
  useEffect(() => keep(burnMode), [burnMode]);

  /** Whoever has left finds the text when they come back. */
  const field = (): Field =>
    shownFields.get(unsentText.key) ?? {
      read: unsentText.read,
      replace(text) {
        unsentText.write(text, burnMode);
        // A call only covers it.
        setInjected(replacedBy(text));
      },
    };

  function accept(answer: string) {
    const replaced = field().read();
    field().replace(answer);
    if (!replaced.trim()) return;
    offerUndo(() => {
      const { read, replace } = field();
      // What was written since stays.
      replace(read() === answer ? replaced : withFailedText(replaced, read()));
    });
  }

  async function run(action: AssistAction) {
    setBusy(action);
    const before = typed.current;
    const text = lastingText(await runAssistAction(action, assistant, before), before);
    if (text && isShown.current && typed.current === before) accept(text);
    else if (text) offerAnswer(text, () => accept(text));
    setBusy(null);
  }

  async function send(text: string) {
    try {
      await onSend(text);
    } catch (error) {
      // The user has left, and finds the text when they come back, or has come back already.
      if (!isShown.current) {
        const there = shownFields.get(unsentText.key);
        const whole = withFailedText(text, (there ?? unsentText).read());
        if (there) there.replace(whole);
        else unsentText.write(whole, burnMode);
      }
      throw error;
    }
  }

  return (
    <>
      {aiAssistOn && <AIAssistBar busy={busy} onAction={run} tint={tint} />}
      <ChatComposer
        key={injected.count}
        {...composer}
        burnMode={burnMode}
        autoFocus={onDesktop}
        initialText={injected.text}
        isUnseen={injected.count > 0 && !isSeen}
        onSend={send}
        onTextChange={(text) => {
          typed.current = text;
          unsentText.write(text, burnMode);
        }}
        className="mx-auto w-full max-w-wide border-t-0"
      />
    </>
  );
}
