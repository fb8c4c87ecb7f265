/*
 * Maps the assistant's pages and the dial page; `/home` is also where redirects in the other
 * tables and several fallbacks lead.
 */
import { comingSoon } from "./comingSoon";
import type { RouteTable } from "./routeEntry";

export const assistantRoutes: RouteTable = {
  // My AI
  "/home": () => import("@/assistant/home/HomePage"),

  // Its face
  "/home/avatar-editor": comingSoon,
  "/home/profile/avatar": comingSoon,

  // Its voice
  "/voice-clone-record": comingSoon,

  // Calls
  "/home/dial": () => import("@/calls/dial/DialPage"),
};
