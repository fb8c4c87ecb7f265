/*
 * Renders the recovery dialogue as chat bubbles: the user's lines on one side, the assistant's on
 * the other, with a spinner bubble at the end while a step runs. It keeps no state; messages and
 * busy both come from the dialogue through AiRecoveryChat.
 */
import { clsx } from "clsx";
import { LoaderCircle } from "lucide-react";
import type { ReactNode } from "react";
import { useText } from "@/core/language/useText";
import { ScrollingLog } from "@/ui/content/ScrollingLog";
import type { Message } from "./recoveryDialogue";
import { texts } from "./texts";

export function MessageList({ messages, busy }: { messages: Message[]; busy: boolean }) {
  const t = useText();
  // The revision string changes when a message is added or busy flips: a reply to the greeting
  // takes it from "1:false" through "1:true" to "2:true".
  return (
    <ScrollingLog revision={`${messages.length}:${busy}`} className="flex-1 gap-2 motion-safe:scroll-smooth">
      {messages.map(({ id, role, text }) => (
        <Bubble key={id} mine={role === "user"}>
          {typeof text === "string" ? text : t(text)}
        </Bubble>
      ))}
      {busy && (
        <Bubble mine={false}>
          <span className="flex items-center gap-2 text-muted">
            <LoaderCircle aria-hidden className="size-4 animate-spin" />
            {t(texts.thinking)}
          </span>
        </Bubble>
      )}
    </ScrollingLog>
  );
}

function Bubble({ mine, children }: { mine: boolean; children: ReactNode }) {
  return (
    <div className={clsx("flex animate-fade-in", mine ? "justify-end pl-10" : "pr-10")}>
      <p
        className={clsx(
          "wrap-anywhere whitespace-pre-wrap rounded-card px-3.5 py-2 text-sm",
          mine ? "rounded-tr-md bg-accent text-white" : "rounded-tl-md border bg-raised",
        )}
      >
        {children}
      </p>
    </div>
  );
}
