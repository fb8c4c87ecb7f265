/**
 * Call it in a press whose reply leads elsewhere. The result tells whether the user is still on that page: whoever has gone on
 * meanwhile stays where they are, and is neither heard nor seen in a room that they no longer expect.
 */
export function watchPage(): () => boolean {
  const { pathname } = window.location;
  return () => window.location.pathname === pathname;
}
