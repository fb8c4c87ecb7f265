/*
 * Draws a bubble of the assistant with bouncing dots and a short text beside them. Its status role
 * lets a screen reader announce it without moving the focus.
 */
import { bubbleStyle } from "@/assistant/bubble/bubbleStyle";
import { ChatBubble } from "@/assistant/bubble/ChatBubble";
import { useText } from "@/core/language/useText";
import { texts } from "./texts";

/**
 * A negative delay starts an animation partway through, so the dots are out of step from the first
 * frame. The values also serve as React keys and must differ.
 */
const DOT_DELAYS = ["-300ms", "-150ms", "0ms"];

export function ThinkingIndicator() {
  const t = useText("zhOnly");
  return (
    <ChatBubble role="assistant" content="">
      <div role="status" className={`${bubbleStyle(false)} flex items-center gap-1 px-3.5 py-2`}>
        {DOT_DELAYS.map((animationDelay) => (
          <span
            key={animationDelay}
            className="size-1.5 animate-bounce rounded-full bg-accent"
            style={{ animationDelay }}
          />
        ))}
        <span className="ml-1.5 text-muted text-sm">{t(texts.thinking)}</span>
      </div>
    </ChatBubble>
  );
}
