/*
 * Leads to the chat list, new chats, open chats and those on outside platforms. Most chat pages
 * have two addresses: one below "/home/messages", drawn in the shell, and a short one outside it.
 */
import { firstScreens } from "../firstScreens";
import type { RouteTable } from "../routeEntry";

/**
 * "new" outranks `:conversationId` in both places, so it is never read as a chat's id.
 */
const newChat = () => import("@/messaging/new/NewChatRoute");
const platformChat = () => import("@/messaging/outside/thread/PlatformChatPage");

export const messagingRoutes: RouteTable = {
  // The list
  "/home/messages": firstScreens["/home/messages"],

  // New chats
  "/chat/new": newChat,
  "/home/messages/chat/new": newChat,

  // The chat screen
  "/chat/:conversationId": () => import("@/messaging/chat/ChatDetailRoute"),
  "/home/messages/chat/:conversationId": () => import("@/messaging/chat/ChatDetailRoute"),

  // Outside platforms
  "/home/messages/aggregate/:platform": () => import("@/messaging/outside/contacts/MessagesAggregatePage"),
  "/platform-chat/:platform/:contact_id": platformChat,
  "/home/messages/platform-chat/:platform/:contact_id": platformChat,
};
