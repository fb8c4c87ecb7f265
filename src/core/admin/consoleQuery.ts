import { type QueryKey, queryOptions } from "@tanstack/react-query";
import { queryClient, reloadQueries } from "../backend/queryClient";
import { adminSessionQuery } from "./api";

const CONSOLE_KEY = ["console"];

/**
 * Without a session the row rules answer with no rows, which would pass for an empty list. It may have ended on
 * another device, so the backend is asked, and `useAdminSession` learns of it too.
 */
async function requireSession() {
  if (!(await queryClient.query({ ...adminSessionQuery, staleTime: 0 }))) throw new Error("No admin session");
}

/** A panel's read. It is forgotten when the panel closes, so that an operator never acts on an old list. */
export function consoleQuery<Data>(key: QueryKey, read: () => Promise<Data>) {
  return queryOptions({
    queryKey: [...CONSOLE_KEY, ...key],
    async queryFn() {
      // It fails as soon as there is no session, or a panel that opens after a step-up would still wait for this.
      const [data] = await Promise.all([read(), requireSession()]);
      return data;
    },
    gcTime: 0,
  });
}

export const reloadPanel = () => reloadQueries(CONSOLE_KEY);
