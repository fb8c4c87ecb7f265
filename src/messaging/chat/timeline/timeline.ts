import { observable } from "@/core/async/observable";
import { type ChatMessage, isAssistantMessage } from "@/core/chat/messages";
import { compareTimes } from "./compareTimes";

const byTime = (a: ChatMessage, b: ChatMessage) =>
  compareTimes(a.created_at, b.created_at) || a.id.localeCompare(b.id);

const changeable = (row: ChatMessage) => JSON.stringify([row.content, row.metadata, row.deleted_at]);

/** My AI's answer is drawn as it arrives and stored in larger steps, so a stored text may be only its beginning. */
const fullerText = (row: ChatMessage, listed: ChatMessage | undefined) =>
  isAssistantMessage(row) && listed?.content?.startsWith(row.content ?? "") ? listed.content : row.content;

/**
 * The messages of one chat, each once and oldest first, in whatever order the cache, reads, live events
 * and the user's own writes report them. A row keeps its identity until it changes, so it is not redrawn.
 */
export function createTimeline(cached: ChatMessage[] = [], clearedAt: string | null = null) {
  const stored = new Map(cached.map((row) => [row.id, row]));
  /** Rows that only the cache vouches for. Kept beyond the first read, they could leave a gap after them. */
  const unconfirmed = new Set(stored.keys());
  let clearBefore = clearedAt;
  /** What is older has not been read on to, and would leave a gap after it. */
  let beginning: string | undefined;
  /** Updates that arrived while a read was under way, and may be newer than what it brings. */
  let updatedDuringRead: Map<string, ChatMessage> | null = null;
  const rows = observable(cached);

  const isCleared = (row: ChatMessage) =>
    clearBefore !== null && compareTimes(row.created_at, clearBefore) <= 0;

  const isBeforeBeginning = (row: ChatMessage) =>
    beginning !== undefined && compareTimes(row.created_at, beginning) < 0;

  function put(reported: ChatMessage) {
    if (isCleared(reported) || isBeforeBeginning(reported)) return;
    const listed = stored.get(reported.id);
    const row = { ...reported, content: fullerText(reported, listed) };
    if (!listed || changeable(listed) !== changeable(row)) stored.set(row.id, row);
    unconfirmed.delete(row.id);
  }

  function publish() {
    const next = [...stored.values()].sort(byTime);
    const shown = rows.get();
    if (next.length !== shown.length || next.some((row, index) => row !== shown[index])) rows.set(next);
  }

  return {
    get: rows.get,
    subscribe: rows.subscribe,
    clearBefore: () => clearBefore,

    /** New or older rows. If one is listed already, the listed copy is at least as recent. */
    insert(...reported: ChatMessage[]): void {
      for (const row of reported) if (!stored.has(row.id)) put(row);
      publish();
    },

    update(row: ChatMessage): void {
      updatedDuringRead?.set(row.id, row);
      if (stored.has(row.id)) put(row);
      publish();
    },

    /** Drops another's message. One's own burns on each screen in its own time. */
    remove(id: string, me: string): void {
      if (stored.get(id)?.sender_id !== me) stored.delete(id);
      publish();
    },

    /** Lists nothing older than `time`, also when it is reported late; without one, everything. */
    beginAt(time: string | undefined): void {
      beginning = time;
      for (const row of stored.values()) if (isBeforeBeginning(row)) stored.delete(row.id);
      publish();
    },

    /** Call before a read is sent, one read at a time, and hand its rows to the returned function. */
    beginRead(): (read: ChatMessage[]) => void {
      const updated = new Map<string, ChatMessage>();
      updatedDuringRead = updated;
      return (read) => {
        updatedDuringRead = null;
        for (const row of read) put(updated.get(row.id) ?? row);
        for (const id of unconfirmed) stored.delete(id);
        unconfirmed.clear();
        publish();
      };
    },

    /** Hides everything up to `time`, also what is reported later. */
    clear(time: string): void {
      if (clearBefore !== null && compareTimes(time, clearBefore) < 0) return;
      clearBefore = time;
      for (const row of stored.values()) if (isCleared(row)) stored.delete(row.id);
      publish();
    },
  };
}

export type Timeline = ReturnType<typeof createTimeline>;
