import { bubbleStyle } from "@/core/chat/bubbleStyle";
import { ChatBubble } from "./ChatBubble";

const DOT_DELAYS = ["-300ms", "-150ms", "0ms"];

interface TypingBubbleProps {
  label: string;
  avatarUrl?: string | null;
  avatarLabel?: string;
}

/** Stands where the assistant's reply will be. */
export function TypingBubble({ label, ...avatar }: TypingBubbleProps) {
  return (
    <ChatBubble role="assistant" content="" {...avatar}>
      <div role="status" className={`${bubbleStyle(false)} flex items-center gap-1 px-3.5 py-2`}>
        {DOT_DELAYS.map((animationDelay) => (
          <span
            key={animationDelay}
            className="size-1.5 animate-bounce rounded-full bg-accent"
            style={{ animationDelay }}
          />
        ))}
        <span className="ml-1.5 text-muted text-sm">{label}</span>
      </div>
    </ChatBubble>
  );
}
