import * as z from "zod/mini";
import { chatConversationSchema } from "@/core/chat/conversations";
import { parseChatMessages } from "@/core/chat/messages";
import { PAGE_SIZE, readConversation, readMembership, readMessagePage } from "../api";
import type { ChatStore } from "./chatStore";
import { compareTimes } from "./compareTimes";

/** After a longer absence, the chat begins again with its newest page, and its reader may scroll back. */
const MOST_MISSED = 4 * PAGE_SIZE;

const THE_BEGINNING = new Date(0).toISOString();

type ReadOutcome = "read" | "notFound" | "notMember";

/**
 * Gives the function that reads a chat into its store: the first time the chat and its newest page,
 * afterwards whatever the channel may have missed. It throws when the backend cannot be read.
 */
export function createChatReader(store: ChatStore, isOpen: () => boolean): () => Promise<ReadOutcome> {
  const { membership, timeline } = store;
  /** Nothing up to this time is missing. Live rows do not move it: one may arrive from beyond a gap. */
  let completeUntil: string | null = null;

  const readPage = (until?: string) =>
    readMessagePage(membership.conversation_id, { after: timeline.clearBefore() ?? undefined, until });

  async function load(): Promise<ReadOutcome> {
    if (!z.guid().safeParse(membership.conversation_id).success) return "notFound";
    const finishRead = timeline.beginRead();
    const [conv, member, page] = await Promise.all([
      readConversation(membership.conversation_id),
      readMembership(membership),
      readPage(),
    ]);
    if (!conv) return "notFound";
    if (!member) return "notMember";
    if (!isOpen()) return "read";

    if (member.last_clear_at) store.clear(member.last_clear_at);
    finishRead(parseChatMessages(page));
    timeline.beginAt(page[PAGE_SIZE - 1]?.created_at);
    store.conv.set(chatConversationSchema.parse(conv));
    store.past.begin(page);
    completeUntil = page[0]?.created_at ?? THE_BEGINNING;
    return "read";
  }

  /** Always reads the newest page, for its updates, and then a few older ones until they meet what is known. */
  async function catchUp(known: string): Promise<ReadOutcome> {
    const finishRead = timeline.beginRead();
    const [member, newest] = await Promise.all([readMembership(membership), readPage()]);
    if (!member) return "notMember";

    const rows = [...newest];
    let page = newest;
    let until: string | undefined;
    while (isOpen()) {
      const oldest = page[PAGE_SIZE - 1]?.created_at;
      if (!oldest || oldest === until || compareTimes(oldest, known) <= 0) break;
      if (rows.length >= MOST_MISSED) return load();
      until = oldest;
      page = await readPage(until);
      rows.push(...page);
    }
    if (!isOpen()) return "read";

    if (member.last_clear_at) store.clear(member.last_clear_at);
    finishRead(parseChatMessages(rows));
    completeUntil = rows[0]?.created_at ?? known;
    return "read";
  }

  return () => (completeUntil ? catchUp(completeUntil) : load());
}
