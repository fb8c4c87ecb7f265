import { useState } from "react";

export interface ThreadMessage {
  id: string;
  from: "user" | "ai";
  text: string;
}

/** The home chat's messages. `useMyAICompanion` belongs here, so that the companion's screens share them. */
export function useCompanionThread() {
  const [messages, setMessages] = useState<ThreadMessage[]>([]);
  return {
    messages,
    say(from: ThreadMessage["from"], text: string) {
      const id = crypto.randomUUID();
      setMessages((earlier) => [...earlier, { id, from, text }]);
    },
  };
}
