import { randomUUID } from "node:crypto";
import { z } from "zod";
import { createDirectChat } from "../../local-backend/testing/features/chats.ts";
import { watchBroadcasts } from "../../local-backend/testing/feed.ts";
import { createUser, type TestUser } from "../../local-backend/testing/users.ts";

const newsSchema = z.object({ id: z.string() });

/** Two users with their chat open, each a client without an app around it. */
export async function openBareChat() {
  const users = await Promise.all([createUser(), createUser()]);
  const chatId = await createDirectChat(...users);

  async function open({ id: sender_id, client }: TestUser) {
    const news = await watchBroadcasts(client, `chats:${sender_id}`, { private: true });
    return {
      /** The messages that the channel has named so far. */
      heard: () => news.events.map(({ payload }) => newsSchema.parse(payload).id),
      send: (content: string, id: string = randomUUID()) =>
        client
          .from("chat_messages")
          .insert({ id, conversation_id: chatId, sender_id, content })
          .throwOnError(),
      /** Ends once the message has been named and read, as the app draws it. */
      async receive(id: string) {
        while (!this.heard().includes(id)) await news.received(news.events.length + 1);
        await client.rpc("read_chat_messages", { p_ids: [id] }).throwOnError();
      },
    };
  }
  const sides = await Promise.all([open(users[0]), open(users[1])]);
  const close = () => Promise.all(users.map(({ client }) => client.removeAllChannels()));
  return { users, chatId, sides, [Symbol.asyncDispose]: async () => void (await close()) };
}
