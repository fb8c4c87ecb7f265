/*
 * Writes messages with ever deeper JSON metadata as one member of a direct chat, then reads and
 * parses the chat as the other, who must still get the readable ones.
 */
import "./device.ts";
import { expect, test } from "vitest";
import { parseChatMessages } from "@/core/chat/messages";
import { addMessage, createDirectChat } from "../../../local-backend/testing/features/chats.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

const nested = (depth: number) => JSON.parse(`${'{"a":'.repeat(depth)}1${"}".repeat(depth)}`);

test("a member cannot make a chat unreadable with deeply nested metadata", async () => {
  const [reader, peer] = await Promise.all([createUser(), createUser()]);
  const conversation_id = await createDirectChat(reader, peer);
  await addMessage(conversation_id, reader, "Hello");
  for (const depth of [8, 1000, 2000, 3000]) {
    const row = { conversation_id, sender_id: peer.id, content: `${depth} deep`, metadata: nested(depth) };
    // The outcome is not unwrapped, so a refused row does not end the test; what counts is what
    // the reader can parse afterwards.
    await peer.client.from("chat_messages").insert(row);
  }

  const { data } = await reader.client.from("chat_messages").select().order("created_at").throwOnError();
  expect(parseChatMessages(data).map(({ content }) => content)).toEqual(["Hello", "8 deep"]);
});
