import { delay } from "@/core/async/delay";
import { readChatMessages } from "@/core/chat/messages";
import { isOpenedHere } from "../burning";
import type { Timeline } from "./timeline";

const RETRY_MS = 1000;
const MOST_AT_ONCE = 100;

interface MessageNews {
  kind: "message" | "edit";
  id: string;
}

/** Brings the messages that the channel names into the timeline. Those named during a read are read after it. */
export function createMessageNews(
  timeline: Timeline,
  me: string,
  isOpen: () => boolean,
  readAgain: () => void,
): (news: MessageNews) => void {
  const waiting: MessageNews[] = [];
  let isReading = false;

  /** After a sleep, the connection may bring all that was missed at once, the oldest first. */
  function leaveToReader(): boolean {
    const edits = waiting.filter(({ kind }) => kind === "edit");
    if (waiting.length - edits.length <= MOST_AT_ONCE) return false;
    waiting.splice(0, waiting.length, ...edits);
    readAgain();
    return true;
  }

  async function readWaiting() {
    isReading = true;
    while (isOpen() && waiting.length > 0) {
      if (leaveToReader()) continue;
      const batch = waiting.slice(0, MOST_AT_ONCE);
      const rows = await readChatMessages(batch.map(({ id }) => id)).catch(() => null);
      if (!rows) {
        await delay(RETRY_MS);
        continue;
      }
      waiting.splice(0, batch.length);
      for (const { kind, id } of batch) {
        const row = rows.find((read) => read.id === id);
        if (kind === "edit" && row) timeline.update(row);
        else if (row) timeline.insert(row);
        // It has burned. Where it is being read, it goes when its time is up.
        else if (!isOpenedHere(id)) timeline.remove(id, me);
      }
    }
    isReading = false;
  }

  return (news) => {
    // The screen that sent it has the row already.
    if (news.kind === "message" && timeline.get().some(({ id }) => id === news.id)) return;
    waiting.push(news);
    if (!isReading) void readWaiting();
  };
}
