/*
 * Brings AI threads and chats into one shape, so that the list can sort, filter and search them
 * alike. mergeListItems builds the items from both sources; the filters and matchesSearch then
 * decide about one item at a time. The source row travels along in `raw` for whatever depends on
 * the kind.
 */
import type { Text } from "@/core/language/text";
import { withoutAccents } from "../../../supabase/functions/_shared/catalogues/withoutAccents";
import type { AIThread } from "../threads/aiThread";
import { type ChatListRow, UNNAMED_GROUP } from "./chatRows";
import { previewText } from "./preview";

/**
 * `kind` tells which type `raw` has. `id` carries a prefix, "ai:" or "chat:", so a thread and a
 * chat with the same backend id stay apart; calls to the backend need `raw.id`.
 */
export type MessagesListItem = {
  id: string;
  title: string;
  subtitle: string;
  last_message_at: string | null;
  unread: boolean;
} & ({ kind: "ai"; raw: AIThread } | { kind: "chat"; raw: ChatListRow });

export interface MessageFilter {
  key: string;
  label: Text;
  keeps: (item: MessagesListItem) => boolean;
  /**
   * The My AI row is no item of the merged list, so `keeps` cannot decide about it. Left out means
   * no.
   */
  showsMyAI?: boolean;
  showsSummaries?: boolean;
}

/**
 * Builds a test for one type of AI thread; a chat fails it whatever its type.
 */
const isThreadOf = (type: string) => (item: MessagesListItem) => item.kind === "ai" && item.raw.type === type;

/**
 * The type promises at least one entry, so the page can start with the first without a check.
 */
export const MESSAGE_FILTERS: [MessageFilter, ...MessageFilter[]] = [
  { key: "all", label: { en: "All", zh: "全部" }, keeps: () => true, showsMyAI: true, showsSummaries: true },
  {
    key: "unread",
    label: { en: "Unread", zh: "未读" },
    keeps: (item) => item.unread,
    showsMyAI: true,
    showsSummaries: true,
  },
  { key: "ai", label: { en: "AI", zh: "AI" }, keeps: (item) => item.kind === "ai", showsMyAI: true },
  {
    key: "group",
    label: { en: "Groups", zh: "群组" },
    keeps: (item) => item.kind === "chat" && item.raw.type === "group",
  },
  { key: "audio", label: { en: "Audio", zh: "音频会议" }, keeps: isThreadOf("voice_chat") },
  { key: "video", label: { en: "Video", zh: "视频会议" }, keeps: isThreadOf("ai_call") },
];

/**
 * Without a time an item counts as the year 1970 and sinks to the end.
 */
const timeOf = ({ last_message_at }: MessagesListItem) => (last_message_at ? Date.parse(last_message_at) : 0);

/** Threads and chats in one list, newest first, without My AI: the pinned row stands for it. */
export function mergeListItems(
  threads: readonly AIThread[],
  chats: readonly ChatListRow[],
  t: (text: Text) => string,
): MessagesListItem[] {
  const threadItems = threads
    .filter((thread) => thread.type !== "my_ai")
    .map(
      (raw): MessagesListItem => ({
        kind: "ai",
        id: `ai:${raw.id}`,
        title: raw.title,
        subtitle: t(previewText(raw.last_message)),
        last_message_at: raw.last_message_at,
        unread: raw.unread_count > 0,
        raw,
      }),
    );
  const chatItems = chats
    .filter((chat) => chat.kind !== "my_ai")
    .map(
      (raw): MessagesListItem => ({
        kind: "chat",
        id: `chat:${raw.id}`,
        title: raw.title === UNNAMED_GROUP.en ? t(UNNAMED_GROUP) : raw.title,
        subtitle: t(previewText(raw.last_message_preview)),
        last_message_at: raw.last_message_at,
        unread: raw.unread,
        raw,
      }),
    );
  // Sorts a new array, so the arrays passed in stay as they are. At equal times threads stay ahead
  // of chats.
  return [...threadItems, ...chatItems].sort((one, other) => timeOf(other) - timeOf(one));
}

/** Blanks count as typed, but blanks alone match everything. */
export function matchesSearch({ title, subtitle }: MessagesListItem, search: string): boolean {
  // Title and subtitle are searched separately, so a search cannot match across the two. Accents
  // are dropped on both sides: "silent" finds "Sïlent".
  return (
    !search.trim() || [title, subtitle].some((text) => withoutAccents(text).includes(withoutAccents(search)))
  );
}
