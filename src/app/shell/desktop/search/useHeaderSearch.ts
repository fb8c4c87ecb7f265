import { useEffect, useRef, useState } from "react";
import { createLatest } from "@/core/async/latest";
import { TYPING_PAUSE_MS } from "@/core/async/useDebouncedValue";
import type { ApiError } from "@/core/backend/apiResult";
import { type MemberProfile, MIN_SEARCH_LENGTH, searchUsers } from "@/core/chat/people";

type Search =
  | { status: "idle" | "searching" }
  | { status: "failed"; error: ApiError }
  | { status: "done"; users: MemberProfile[] };

/**
 * Searches when the typing pauses and, unlike the pickers' `useUserSearch`, also at once on demand, however little was
 * typed. `onSearch` is told each time one starts.
 */
export function useHeaderSearch(onSearch: () => void) {
  const [text, setText] = useState("");
  const [search, setSearch] = useState<Search>({ status: "idle" });
  const [latest] = useState(createLatest);
  const pause = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => () => clearTimeout(pause.current), []);

  async function run(query: string) {
    clearTimeout(pause.current);
    if (!query) return;
    const isCurrent = latest.begin();
    setSearch({ status: "searching" });
    onSearch();
    const { data, error } = await searchUsers(query);
    if (isCurrent()) setSearch(error ? { status: "failed", error } : { status: "done", users: data.users });
  }

  function type(next: string) {
    setText(next);
    clearTimeout(pause.current);
    const query = next.trim();
    if (query.length >= MIN_SEARCH_LENGTH) {
      pause.current = setTimeout(() => run(query), TYPING_PAUSE_MS);
    } else {
      latest.cancel();
      setSearch({ status: "idle" });
    }
  }

  return {
    text,
    type,
    search,
    tooShort: text.trim().length < MIN_SEARCH_LENGTH,
    searchNow: () => run(text.trim()),
  };
}
