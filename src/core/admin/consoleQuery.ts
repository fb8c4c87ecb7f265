import { type QueryKey, queryOptions } from "@tanstack/react-query";
import { currentUserId } from "../auth/session";
import { refusal } from "../backend/outcome";
import { queryClient, reloadQueries } from "../backend/queryClient";
import { adminSessionQuery, platformScopesQuery } from "./api";

const CONSOLE_KEY = ["console"];

/** Whether the user still holds the grant that a console is for. */
export type HoldsGrant = () => Promise<boolean>;

/** A platform grant for the module, or for any. The page around the panel reads the same query, and closes. */
export function holdsPlatformGrant(module?: string): HoldsGrant {
  return async () => {
    const { scopes } = await queryClient.query({
      ...platformScopesQuery(await currentUserId()),
      staleTime: 0,
    });
    return scopes.includes("*") || (module ? scopes.includes(module) : scopes.length > 0);
  };
}

/** Either may have ended since the page was opened, so the backend is asked, and `useAdminSession` learns of it too. */
async function requireRight(holdsGrant: HoldsGrant) {
  const refuse = (code: string) => Promise.reject(refusal(code));
  await Promise.all([
    queryClient
      .query({ ...adminSessionQuery, staleTime: 0 })
      .then((session) => session ?? refuse("no_session")),
    holdsGrant().then((holds) => holds || refuse("not_platform_admin")),
  ]);
}

/** An administrator's read. It fails without the right, where the row rules would answer with no rows. */
export async function readWithRight<Data>(read: () => Promise<Data>, holdsGrant = holdsPlatformGrant()) {
  // It fails as soon as there is no session, or a panel that opens after a step-up would still wait for this.
  const [data] = await Promise.all([read(), requireRight(holdsGrant)]);
  return data;
}

/** A panel's read. It is forgotten when the panel closes, so that an operator never acts on an old list. */
export function consoleQuery<Data>(key: QueryKey, read: () => Promise<Data>, holdsGrant?: HoldsGrant) {
  return queryOptions({
    queryKey: [...CONSOLE_KEY, ...key],
    queryFn: () => readWithRight(read, holdsGrant),
    gcTime: 0,
  });
}

export const reloadPanel = () => reloadQueries(CONSOLE_KEY);
