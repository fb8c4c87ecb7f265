import { useEffect, useState } from "react";
import { type MemberProfile, searchUsers } from "./people";

const MIN_LENGTH = 2;
const TYPING_PAUSE_MS = 300;

type UserSearch = { status: "idle" | "searching" } | { status: "done"; users: MemberProfile[] };

/** Searches once the typing pauses. A failed search finds nobody. */
export function useUserSearch(query: string): UserSearch {
  const [answer, setAnswer] = useState<{ query: string; users: MemberProfile[] }>();
  const searchable = query.trim().length >= MIN_LENGTH;

  useEffect(() => {
    if (!searchable) return;
    let current = true;
    const timer = setTimeout(async () => {
      const { data } = await searchUsers(query);
      if (current) setAnswer({ query, users: data?.users ?? [] });
    }, TYPING_PAUSE_MS);
    return () => {
      current = false;
      clearTimeout(timer);
    };
  }, [query, searchable]);

  if (!searchable) return { status: "idle" };
  return answer?.query === query ? { status: "done", users: answer.users } : { status: "searching" };
}
