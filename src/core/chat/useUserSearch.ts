import { useEffect, useState } from "react";
import { type MemberProfile, MIN_SEARCH_LENGTH, searchUsers, TYPING_PAUSE_MS } from "./people";

interface UserSearch {
  status: "idle" | "searching" | "done" | "failed";
  /** Of the last search that worked, so they outlast a running or a failed one. */
  users: MemberProfile[];
}

const IDLE: UserSearch = { status: "idle", users: [] };

/** Searches once the typing pauses. */
export function useUserSearch(typed: string): UserSearch & { retry(): void } {
  const [search, setSearch] = useState(IDLE);
  const [attempt, setAttempt] = useState(0);
  const query = typed.trim();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new attempt repeats the search
  useEffect(() => {
    if (query.length < MIN_SEARCH_LENGTH) return setSearch(IDLE);
    setSearch(({ users }) => ({ status: "searching", users }));
    let current = true;
    const timer = setTimeout(async () => {
      const { data } = await searchUsers(query);
      if (!current) return;
      setSearch(({ users }) => (data ? { status: "done", users: data.users } : { status: "failed", users }));
    }, TYPING_PAUSE_MS);
    return () => {
      current = false;
      clearTimeout(timer);
    };
  }, [query, attempt]);

  return { ...search, retry: () => setAttempt(attempt + 1) };
}
