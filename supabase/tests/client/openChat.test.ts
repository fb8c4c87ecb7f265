import "./device.ts";
import { expect, test, vi } from "vitest";
import { markCleared, markRead } from "@/messaging/chat/api";
import { createChatReader } from "@/messaging/chat/timeline/chatReader";
import { createChatStore } from "@/messaging/chat/timeline/chatStore";
import { keepReadMark } from "@/messaging/chat/timeline/keepReadMark";
import { createMessageNews } from "@/messaging/chat/timeline/messageNews";
import { readListedChats } from "@/messaging/list/api";
import { sql } from "../../../local-backend/testing/backend.ts";
import { addMessage, createDirectChat } from "../../../local-backend/testing/features/chats.ts";
import { createUser } from "../../../local-backend/testing/users.ts";
import { signIn } from "./signIn.ts";

async function openChat() {
  const [me, peer] = [await signIn(), await createUser()];
  const conversation_id = await createDirectChat(me, peer);
  const store = createChatStore({ conversation_id, user_id: me.id });
  const read = createChatReader(store, () => true);
  const hear = async (content: string) => {
    await addMessage(conversation_id, peer, content);
    await read();
  };
  await hear("Hello");
  /** Gives the ids. */
  const write = async (first: number, last: number) => {
    const rows = await sql<{ id: string }[]>`
      insert into chat_messages (conversation_id, sender_id, content, created_at)
      select ${conversation_id}, ${peer.id}, number, now() + number * interval '1 ms'
      from generate_series(${first}::int, ${last}::int) as number returning id`;
    return rows.map(({ id }) => id);
  };
  const shown = () => store.timeline.get().map(({ content }) => content);
  return { me, store, read, hear, write, shown };
}

const numbers = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => String(first + index));

test("whatever was written during an outage is read, and after a long one the newest first", async () => {
  const { store, read, write, shown } = await openChat();
  await write(1, 120);
  await read();
  expect(shown()).toEqual(["Hello", ...numbers(1, 120)]);

  await write(121, 2000);
  const requests = vi.spyOn(globalThis, "fetch");
  await read();
  expect(requests.mock.calls.length).toBeLessThan(12);
  expect(shown()).toEqual(numbers(1951, 2000));
  await store.past.readOn();
  // The page begins with the row that the last one ended with.
  expect(shown()).toEqual(numbers(1902, 2000));
});

test("all that a connection brings at once after a sleep is read the newest first, and leaves no gap", async () => {
  const { me, read, store, write, shown } = await openChat();
  const takeNews = createMessageNews(
    store.timeline,
    me.id,
    () => true,
    () => void read(),
  );
  const [first = "", ...others] = await write(1, 300);
  for (const id of [first, ...others]) takeNews({ kind: "message", id });
  await expect.poll(shown).toEqual(numbers(251, 300));

  const [newest = ""] = await write(301, 301);
  for (const id of [first, newest]) takeNews({ kind: "message", id });
  await expect.poll(shown).toEqual(numbers(251, 301));
});

test("a chat in a hidden tab, or whose reader has scrolled back, is marked as read only once they look at what is new", async () => {
  const page = Object.assign(new EventTarget(), { hidden: true });
  vi.stubGlobal("document", page);
  const { store, hear } = await openChat();
  const requests = vi.spyOn(globalThis, "fetch");
  const marks = () => requests.mock.calls.filter(([, init]) => init?.method === "PATCH").length;

  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  const leave = keepReadMark(store);
  await hear("Are you there?");
  await vi.advanceTimersByTimeAsync(60_000);
  // Gives a mark the time to go out.
  await hear("Hello?");
  expect(marks()).toBe(0);
  page.hidden = false;
  page.dispatchEvent(new Event("visibilitychange"));
  await vi.advanceTimersByTimeAsync(60_000);

  store.readsBack.set(true);
  await hear("Hurry up!");
  await vi.advanceTimersByTimeAsync(60_000);
  page.hidden = true;
  page.dispatchEvent(new Event("visibilitychange"));
  await hear("Never mind");
  expect(marks()).toBe(1);
  page.hidden = false;
  store.readsBack.set(false);
  await vi.advanceTimersByTimeAsync(60_000);
  vi.useRealTimers();
  await expect.poll(marks).toBe(2);
  leave();
});

test("what has not reached the device is neither read nor cleared there", async () => {
  const { store, read, hear, write, shown } = await openChat();
  const { membership, seenUntil } = store;
  await hear("Seen");
  await write(1, 1);
  await markRead(membership, seenUntil());
  expect(await readListedChats([membership.conversation_id])).toMatchObject([{ unread: true }]);
  await markCleared(membership, seenUntil());
  await read();
  expect(shown()).toEqual(["1"]);
});
