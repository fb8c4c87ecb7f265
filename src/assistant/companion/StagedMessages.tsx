import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { CompanionBubble, type CompanionBubbleLook } from "./CompanionBubble";

const COMPLETE_AFTER_MS = 50;

interface StagedMessage extends CompanionBubbleLook {
  id: string;
  text?: string;
  /** Is drawn in place of the text. */
  node?: ReactNode;
  /** Milliseconds from the start. */
  delay: number;
}

interface StagedMessagesProps {
  messages: StagedMessage[];
  /** A new key plays the lines again. */
  resetKey?: string;
  onComplete?: () => void;
}

/** Reveals scripted lines one by one. */
export function StagedMessages({ resetKey, ...props }: StagedMessagesProps) {
  return <Performance key={`${resetKey}:${props.messages.length}`} {...props} />;
}

function Performance({ messages, onComplete }: StagedMessagesProps) {
  const [delays] = useState(() => messages.map(({ delay }) => delay));
  const [elapsed, setElapsed] = useState(0);
  const complete = useEffectEvent(() => onComplete?.());

  useEffect(() => {
    const timers = delays.map((delay) => setTimeout(() => setElapsed(delay), delay));
    timers.push(setTimeout(() => complete(), Math.max(0, ...delays) + COMPLETE_AFTER_MS));
    return () => timers.forEach(clearTimeout);
  }, [delays]);

  return messages
    .filter(({ delay }) => delay <= elapsed)
    .map(({ id, text, node, variant, bold }) => (
      <CompanionBubble key={id} variant={variant} bold={bold}>
        {node ?? text}
      </CompanionBubble>
    ));
}
