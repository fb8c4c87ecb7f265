import { clsx } from "clsx";
import { LoaderCircle } from "lucide-react";
import { type ReactNode, useEffect, useRef } from "react";
import { useText } from "@/core/language/useText";
import type { Message } from "./recoveryDialogue";
import { texts } from "./texts";

export function MessageList({ messages, busy }: { messages: Message[]; busy: boolean }) {
  const t = useText("zhOnly");
  const list = useRef<HTMLDivElement>(null);

  // Every drawing adds a line, or brings controls of another height below the list.
  useEffect(() => {
    list.current?.scrollTo({ top: list.current.scrollHeight });
  });

  return (
    <div
      ref={list}
      role="log"
      // biome-ignore lint/a11y/noNoninteractiveTabindex: earlier lines must be reachable by keyboard too
      tabIndex={0}
      className="flex min-h-0 flex-1 flex-col gap-2 overflow-y-auto overscroll-contain motion-safe:scroll-smooth"
    >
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
    </div>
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
