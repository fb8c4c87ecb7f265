/*
 * Gives the one entry `comingSoon` to each chat address. The patterns are the same as those in
 * features/messaging.ts, down to the parameter names.
 */
import { comingSoon } from "./comingSoon";
import type { RouteTable } from "./routeEntry";

export const messagingRoutes: RouteTable = {
  // The list
  "/home/messages": comingSoon,

  // New chats
  "/chat/new": comingSoon,
  "/home/messages/chat/new": comingSoon,

  // The chat screen
  "/chat/:conversationId": comingSoon,
  "/home/messages/chat/:conversationId": comingSoon,

  // Outside platforms
  "/home/messages/aggregate/:platform": comingSoon,
  "/platform-chat/:platform/:contact_id": comingSoon,
  "/home/messages/platform-chat/:platform/:contact_id": comingSoon,
};
