/** Whose words may stand on the screen. */
interface Screen {
  /** Each turn begins with nothing typed. */
  turn: number;
  /** The last account, which may sign in again and go on. Null for a visitor, whose words any account takes over. */
  accountId: string | null;
  /** Where that account was when its session ended. */
  endedAt: string | null;
}

export const EMPTY_SCREEN: Screen = { turn: 0, accountId: null, endedAt: null };

export function afterChange(
  screen: Screen,
  user: { id: string; is_anonymous?: boolean } | null,
  path: string,
  hasLeft = false,
): Screen {
  const { turn, accountId, endedAt } = screen;
  if (user) {
    const next = user.is_anonymous ? null : user.id;
    if (next === accountId && endedAt === null) return screen;
    const isAnother = accountId !== null && accountId !== user.id;
    return { turn: isAnother ? turn + 1 : turn, accountId: next, endedAt: null };
  }
  if (accountId === null) return screen;
  // Whoever moves on after the end is a visitor, and keeps what they write from then on.
  if (hasLeft || (endedAt !== null && path !== endedAt)) return { ...EMPTY_SCREEN, turn: turn + 1 };
  return endedAt === null ? { ...screen, endedAt: path } : screen;
}
