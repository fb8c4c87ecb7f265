/** The sign-in page, which leads back to the current page afterwards. */
export function signInPath(): string {
  return `/login?${new URLSearchParams({ redirect: location.pathname + location.search })}`;
}
