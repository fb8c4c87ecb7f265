import { type QueryKey, queryOptions } from "@tanstack/react-query";
import { currentUserId } from "../auth/session";
import { refusal } from "../backend/outcome";
import { queryClient, reloadQueries } from "../backend/queryClient";
import { type AdminModule, adminSessionQuery, covers, platformScopesQuery } from "./api";

const CONSOLE_KEY = ["console"];

/**
 * Whose a read is: a platform module's operators, any operator's, or those whose grant a console of another kind still
 * finds.
 */
export type Right = AdminModule | "any" | (() => Promise<boolean>);

/** The page around the panel reads the same query, and closes when the grant is gone. */
async function holds(right: Right) {
  if (typeof right === "function") return right();
  const { scopes } = await queryClient.query({
    ...platformScopesQuery(await currentUserId()),
    staleTime: 0,
  });
  return right === "any" ? scopes.length > 0 : covers(scopes, right);
}

/** Either may have ended since the page was opened, so the backend is asked, and `useAdminSession` learns of it too. */
async function requireRight(right: Right) {
  const refuse = (code: string) => Promise.reject(refusal(code));
  await Promise.all([
    queryClient
      .query({ ...adminSessionQuery, staleTime: 0 })
      .then((session) => session ?? refuse("no_session")),
    holds(right).then((held) => held || refuse("not_platform_admin")),
  ]);
}

/** An administrator's read. It fails without the right, where the row rules would answer with no rows. */
export async function readWithRight<Data>(right: Right, read: () => Promise<Data>) {
  // It fails as soon as there is no session, or a panel that opens after a step-up would still wait for this.
  const [data] = await Promise.all([read(), requireRight(right)]);
  return data;
}

/** A panel's read. It is forgotten when the panel closes, so that an operator never acts on an old list. */
export function consoleQuery<Data>(right: Right, key: QueryKey, read: () => Promise<Data>) {
  return queryOptions({
    queryKey: [...CONSOLE_KEY, ...key],
    queryFn: () => readWithRight(right, read),
    gcTime: 0,
  });
}

export const reloadPanel = () => reloadQueries(CONSOLE_KEY);
