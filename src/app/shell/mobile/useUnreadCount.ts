/** Unread messages in the user's AI threads. There are none until those threads are stored. */
export function useUnreadCount(): number {
  return 0;
}
