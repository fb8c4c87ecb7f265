interface Listed {
  type: string;
  last_message_at: string;
}

/** The video studio first, then the most recently used. */
export function sortThreads<Thread extends Listed>(threads: readonly Thread[]): Thread[] {
  const rank = (thread: Listed) => (thread.type === "ai_video_studio" ? 0 : 1);
  return threads.toSorted(
    (a, b) => rank(a) - rank(b) || Date.parse(b.last_message_at) - Date.parse(a.last_message_at),
  );
}

/** Oldest first, and each id once: a later copy's fields win, in the earlier copy's place. */
export function mergeMessages<Message extends { id: string; created_at: string }>(
  messages: readonly Message[],
): Message[] {
  const byId = new Map<string, Message>();
  for (const message of messages.toSorted((a, b) => Date.parse(a.created_at) - Date.parse(b.created_at)))
    byId.set(message.id, { ...byId.get(message.id), ...message });
  return [...byId.values()];
}
