import { useCallback } from "react";
// biome-ignore lint/style/noRestrictedImports: the one that all others take
import { type NavigateOptions, type To, useLocation, useNavigate as useRouterNavigate } from "react-router";

/** Whether this runs in the press itself, such as one on a notice, which stays over the next page. */
const isPressed = () => [UIEvent, SubmitEvent, CustomEvent].some((kind) => window.event instanceof kind);

/**
 * For what follows a reply: whether the user is still on the page from which they asked for it. Whoever has gone on expects to
 * be neither heard nor seen in a room.
 */
export function useIsStillHere(): () => boolean {
  const { pathname } = useLocation();
  return useCallback(() => window.location.pathname === pathname || isPressed(), [pathname]);
}

/**
 * Leads to another page. Whoever has gone on by themselves before a reply came stays there: they may be writing, or in a
 * call.
 */
export function useNavigate() {
  const navigate = useRouterNavigate();
  const isStillHere = useIsStillHere();
  return useCallback(
    (to: To, options?: NavigateOptions) => {
      if (isStillHere()) return navigate(to, options);
    },
    [navigate, isStillHere],
  );
}
