import { useRef, useState } from "react";
import { useShellMode } from "@/core/shell/shellMode";
import { ChatComposer, type ChatComposerProps } from "../composer/ChatComposer";
import { AIAssistBar } from "./AIAssistBar";
import { type AssistAction, type Assistant, runAssistAction } from "./assistActions";

interface AssistedComposerProps
  extends Omit<ChatComposerProps, "initialText" | "onTextChange" | "className"> {
  aiAssistOn: boolean;
  assistant: Assistant;
  tint?: string;
}

/** The composer under the assist bar, which reads and replaces its text. Hiding the bar stops no action. */
export function AssistedComposer({ aiAssistOn, assistant, tint, ...composer }: AssistedComposerProps) {
  // On a phone the focus would raise the keyboard over the messages.
  const onDesktop = useShellMode() === "desktop";
  const typed = useRef("");
  const [busy, setBusy] = useState<AssistAction | null>(null);
  // The count makes a new composer, so an answer replaces the typed text even if it equals the last one.
  const [injected, setInjected] = useState({ text: "", count: 0 });

  async function run(action: AssistAction) {
    setBusy(action);
    const text = await runAssistAction(action, assistant, typed.current);
    if (text) setInjected(({ count }) => ({ text, count: count + 1 }));
    setBusy(null);
  }

  return (
    <>
      {aiAssistOn && <AIAssistBar busy={busy} onAction={run} tint={tint} />}
      <ChatComposer
        key={injected.count}
        {...composer}
        autoFocus={onDesktop}
        initialText={injected.text}
        onTextChange={(text) => {
          typed.current = text;
        }}
        className="mx-auto w-full max-w-wide border-t-0"
      />
    </>
  );
}
