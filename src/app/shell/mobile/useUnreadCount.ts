/** The badge's number: the sum of `unread_count` over the user's AI threads, which have no table yet. */
export function useUnreadCount(): number {
  return 0;
}
