import { randomUUID } from "node:crypto";
import { z } from "zod";
import { createDirectChat, newsChannelOf } from "../../local-backend/testing/features/chats.ts";
import { watchBroadcasts } from "../../local-backend/testing/feed.ts";
import { createUser, type TestUser } from "../../local-backend/testing/users.ts";

const newsSchema = z.object({ kind: z.literal("message"), id: z.string() });

/** A user with a chat open, as a client without an app around it. */
export async function joinBareChat(
  chatId: string,
  { id: sender_id, client, session }: Pick<TestUser, "id" | "client"> & { session: { access_token: string } },
) {
  const news = await watchBroadcasts(client, newsChannelOf({ session }), { private: true });
  return {
    news,
    /** The messages that the channel has named so far. */
    heard: () => news.events.flatMap(({ payload }) => newsSchema.safeParse(payload).data?.id ?? []),
    send: (content: string, id: string = randomUUID()) =>
      client.from("chat_messages").insert({ id, conversation_id: chatId, sender_id, content }).throwOnError(),
    /** Ends once the message has been named and read, as the app draws it. */
    async receive(id: string) {
      while (!this.heard().includes(id)) await news.received(news.events.length + 1);
      await client.rpc("read_chat_messages", { p_ids: [id] }).throwOnError();
    },
  };
}

/** Two users who have their chat open. */
export async function openBareChat() {
  const users = await Promise.all([createUser(), createUser()]);
  const chatId = await createDirectChat(...users);
  const sides = await Promise.all([joinBareChat(chatId, users[0]), joinBareChat(chatId, users[1])]);
  const close = () => Promise.all(users.map(({ client }) => client.removeAllChannels()));
  return { users, chatId, sides, [Symbol.asyncDispose]: async () => void (await close()) };
}
