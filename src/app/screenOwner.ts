/** Whose words may stand on the screen. */
interface Screen {
  /** Each turn begins with nothing typed. */
  turn: number;
  /** The turn of an account that has signed out in another window. It waits out of sight for them to sign in again. */
  hidden: number | null;
  /** The last account, which may sign in again and go on. Null for a visitor, whose words any account takes over. */
  accountId: string | null;
  /** Where that account was when its session ended. */
  endedAt: string | null;
}

export const EMPTY_SCREEN: Screen = { turn: 0, hidden: null, accountId: null, endedAt: null };

export function afterChange(
  screen: Screen,
  user: { id: string; is_anonymous?: boolean } | null,
  path: string,
  hasLeft = false,
): Screen {
  const { turn, hidden, accountId, endedAt } = screen;
  if (user) {
    const next = user.is_anonymous ? null : user.id;
    if (next === accountId && endedAt === null) return screen;
    const isAnother = accountId !== null && accountId !== user.id;
    return { turn: isAnother ? turn + 1 : (hidden ?? turn), hidden: null, accountId: next, endedAt: null };
  }
  if (accountId === null) return screen;
  // Whoever moves on after the end is a visitor, and keeps what they write from then on.
  if (endedAt !== null && path !== endedAt)
    return { turn: hidden === null ? turn + 1 : turn, hidden: null, accountId: null, endedAt: null };
  if (hasLeft && hidden === null) return { turn: turn + 1, hidden: turn, accountId, endedAt: path };
  return endedAt === null ? { ...screen, endedAt: path } : screen;
}
