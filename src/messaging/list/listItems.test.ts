/*
 * Tests how a chat becomes a row, and how rows and AI threads are merged, filtered and searched.
 * The chats are built through toChatListRow, so the second test rests on the same conversion that
 * the first one checks.
 */
import { expect, test } from "vitest";
import { toChatListRow } from "./chatRows";
import { MESSAGE_FILTERS, matchesSearch, mergeListItems } from "./listItems";

/**
 * Takes a single digit only, as the zero before it is fixed: 2 gives 02:00 UTC.
 */
const at = (hour: number) => `2026-04-03T0${hour}:00:00+00:00`;

/**
 * By default a direct chat with Ann, last written to at 02:00 and without a read mark. A case
 * names just the fields that matter to it.
 */
const chat = (fields: Partial<Parameters<typeof toChatListRow>[0]>) =>
  toChatListRow({
    id: "1",
    type: "direct",
    kind: "direct",
    title: null,
    avatar_url: null,
    member_count: 2,
    last_message_preview: "See you",
    last_message_at: at(2),
    last_read_at: null,
    last_clear_at: null,
    wrote_last: false,
    peer_name: "Ann",
    peer_avatar_url: null,
    ...fields,
  });

// In the second case 10:00+08:00 is the same instant as the message at 02:00 UTC, so nothing is
// unread. In the fifth the clear mark equals the message's time, which hides the preview too.
test.each([
  [{ last_read_at: at(1) }, { unread: true }],
  [{ last_read_at: "2026-04-03T10:00:00+08:00" }, { unread: false }],
  [{ last_read_at: at(1), wrote_last: true }, { unread: false }],
  [{ last_read_at: null }, { unread: false }],
  [
    { last_read_at: at(1), last_clear_at: at(2) },
    { unread: false, last_message_preview: null },
  ],
  [{ last_clear_at: at(1) }, { last_message_preview: "See you" }],
  [{ peer_name: null }, { title: "Chat" }],
  [{ type: "group" as const, title: "" }, { title: "Group" }],
])("a chat with %j is listed with %j", (fields, row) => {
  expect(chat(fields)).toMatchObject(row);
});

test("threads and chats merge by time, without My AI, and can be searched and filtered", () => {
  // Same time as Ann's chat. The sort is stable and threads go in first, so Voice is expected
  // before Ann.
  const thread = {
    id: "t",
    contestant_id: null,
    last_message: null,
    last_message_at: at(2),
    unread_count: 3,
  };
  const items = mergeListItems(
    [
      { ...thread, type: "my_ai", title: "My AI" },
      { ...thread, type: "voice_chat", title: "Voice" },
    ],
    [
      chat({ peer_name: "Sïlent", last_message_at: null, last_message_preview: null }),
      chat({ kind: "my_ai" }),
      chat({}),
      chat({ type: "group", title: "Trip", last_message_at: at(3), last_message_preview: "📷 Photo" }),
    ],
    (text) => text.zh,
  );
  const titles = (keeps: (typeof MESSAGE_FILTERS)[0]["keeps"]) =>
    items.filter(keeps).map((item) => item.title);

  // Compares order as well as membership. Sïlent has no time and therefore comes last.
  expect(Object.fromEntries(MESSAGE_FILTERS.map(({ key, keeps }) => [key, titles(keeps)]))).toEqual({
    all: ["Trip", "Voice", "Ann", "Sïlent"],
    unread: ["Voice"],
    ai: ["Voice"],
    group: ["Trip"],
    audio: ["Voice"],
    video: [],
  });
  // "E Y" is found inside "See you", blank included, while "ann " fails on its trailing blank.
  // "图片" matches because the merge above picked the Chinese texts.
  const found = (search: string) => titles((item) => matchesSearch(item, search));
  expect([found("E Y"), found("图片"), found("ann "), found("silent"), found("  ").length]).toEqual([
    ["Ann"],
    ["Trip"],
    [],
    ["Sïlent"],
    4,
  ]);
});
