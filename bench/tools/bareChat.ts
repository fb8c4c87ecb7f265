import { createDirectChat } from "../../local-backend/testing/features/chats.ts";
import { watchTable } from "../../local-backend/testing/feed.ts";
import { createUser, type TestUser } from "../../local-backend/testing/users.ts";

/** Two users with their chat open, each a client without an app around it. */
export async function openBareChat() {
  const users = await Promise.all([createUser(), createUser()]);
  const chatId = await createDirectChat(...users);

  async function open({ id, client }: TestUser) {
    const feed = await watchTable(client, "chat_messages", `conversation_id=eq.${chatId}`);
    const send = (content: string) =>
      client.from("chat_messages").insert({ conversation_id: chatId, sender_id: id, content }).throwOnError();
    return { feed, send };
  }
  const sides = await Promise.all([open(users[0]), open(users[1])]);
  const close = () => Promise.all(users.map(({ client }) => client.removeAllChannels()));
  return { chatId, sides, [Symbol.asyncDispose]: async () => void (await close()) };
}
