import { useEffect, useState } from "react";
import { TYPING_PAUSE_MS } from "../async/useDebouncedValue";
import type { ApiError } from "../backend/apiResult";
import { type MemberProfile, MIN_SEARCH_LENGTH, searchUsers } from "./people";

interface UserSearch {
  status: "idle" | "searching" | "done" | "failed";
  /** Of the last search that worked, so they outlast a running or a failed one. */
  users: MemberProfile[];
  /** Why the last search failed. */
  error: ApiError | null;
}

const IDLE: UserSearch = { status: "idle", users: [], error: null };

/** Searches once the typing pauses. */
export function useUserSearch(typed: string): UserSearch & { retry(): void } {
  const [search, setSearch] = useState(IDLE);
  const [attempt, setAttempt] = useState(0);
  const query = typed.trim();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new attempt repeats the search
  useEffect(() => {
    if (query.length < MIN_SEARCH_LENGTH) return setSearch(IDLE);
    setSearch(({ users }) => ({ status: "searching", users, error: null }));
    let current = true;
    const timer = setTimeout(async () => {
      const { data, error } = await searchUsers(query);
      if (!current) return;
      setSearch(({ users }) => ({
        status: error ? "failed" : "done",
        users: data?.users ?? users,
        error,
      }));
    }, TYPING_PAUSE_MS);
    return () => {
      current = false;
      clearTimeout(timer);
    };
  }, [query, attempt]);

  return { ...search, retry: () => setAttempt(attempt + 1) };
}
