import { addMessage, createDirectChat } from "../../local-backend/testing/features/chats.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import type { ArrangeRoutes } from "../fixtures/routeStops.ts";

export const arrange: ArrangeRoutes = async (user) => {
  const peer = await createUser();
  const chatId = await createDirectChat(user, peer);
  await addMessage(chatId, peer, "Shall we meet at the station?");
  await addMessage(chatId, user, "Yes, at eight.");
  return [
    `/chat/${chatId}`,
    `/home/messages/chat/${chatId}`,
    "/home/messages/aggregate/3",
    "/platform-chat/3/example",
    "/home/messages/platform-chat/3/example",
  ];
};
