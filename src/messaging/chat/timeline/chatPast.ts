/*
 * Connects a past reader to one timeline: pages stop at its clear mark, and each insert reports
 * whether a visible row was added.
 */
import { createPastReader } from "@/core/chat/history/pastReader";
import { isHiddenMessage, parseChatMessages } from "@/core/chat/messages";
import { type Membership, PAGE_SIZE, readMessagePage } from "../api";
import type { Timeline } from "./timeline";

/** Reads a chat's older messages into its timeline. */
export function createChatPast({ conversation_id }: Membership, timeline: Timeline) {
  const countDrawn = () => timeline.get().filter((row) => !isHiddenMessage(row)).length;
  return createPastReader({
    pageSize: PAGE_SIZE,
    readPage: (until) =>
      readMessagePage(conversation_id, { after: timeline.clearBefore() ?? undefined, until }),
    insert(page) {
      const drawn = countDrawn();
      // Must precede the insert, which drops rows older than the beginning. A short page gives
      // undefined, which lifts that limit.
      timeline.beginAt(page[PAGE_SIZE - 1]?.created_at);
      timeline.insert(...parseChatMessages(page));
      return countDrawn() > drawn;
    },
  });
}
