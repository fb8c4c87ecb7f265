import { isChatPath } from "@/core/chat/paths";

const FULLSCREEN_PATHS = ["/home/meeting", "/home/livestream", "/home/live", "/guest-meeting/"];

/** Pages that are offered in a tab of their own. */
export function isFullscreenPath(path: string): boolean {
  return FULLSCREEN_PATHS.some((prefix) => path.startsWith(prefix));
}

/** Chats and activities take the whole main column, without My AI's composer. */
export function fillsColumn(path: string): boolean {
  return isChatPath(path) || path.startsWith("/home/activity/");
}

export function isHomePath(path: string): boolean {
  return path === "/home" || path === "/home/";
}

/** How the rest of the app asks for a call. On the desktop it is no page. */
export const DIAL_PATH = "/home/dial";
