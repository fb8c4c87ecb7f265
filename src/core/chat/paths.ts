const WIDE_LAYOUT_MIN_WIDTH = 900;

/** A wide screen opens a conversation beside the list, inside the shell; any other as a page of its own. */
export function isWideLayout(): boolean {
  if (typeof window === "undefined") return false;
  const { location, innerWidth, innerHeight } = window;
  return (
    location.pathname.startsWith("/home") && innerWidth >= WIDE_LAYOUT_MIN_WIDTH && innerWidth >= innerHeight
  );
}

/** The layout is read on each call, so build a path at the moment of navigation. */
const inLayout = (path: string) => (isWideLayout() ? `/home/messages${path}` : path);

/** `suffix` is appended as it stands. */
export function chatPath(conversationId: string, suffix = ""): string {
  return inLayout(`/chat/${conversationId}${suffix}`);
}

export function newChatPath(type?: string): string {
  return inLayout(type ? `/chat/new?type=${type}` : "/chat/new");
}

export function platformChatPath(platformNumber: string | number, contactId: string): string {
  return inLayout(`/platform-chat/${platformNumber}/${encodeURIComponent(contactId)}`);
}

const CHATS_IN_SHELL = ["/home/messages/chat/", "/home/messages/platform-chat/"];

/** Whether a conversation is open there, inside the shell. */
export const isChatPath = (path: string) => CHATS_IN_SHELL.some((prefix) => path.startsWith(prefix));
