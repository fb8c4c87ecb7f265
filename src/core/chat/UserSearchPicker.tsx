/*
 * Lets the user type a query and pick from the people it finds. The query is the one state held
 * here: it feeds the search hook, whose status chooses between a hint, a loading state, an error
 * with a retry, and the results. A tap on a result goes straight to the host, and any selection
 * comes back down as a set of ids, so a row changes its mark only once the host passes a new set.
 */
import { clsx } from "clsx";
import { SearchX, UserRoundSearch } from "lucide-react";
import { useState } from "react";
import { SearchInput } from "@/ui/forms/SearchInput";
import { EmptyState } from "@/ui/frame/EmptyState";
import { ErrorState } from "@/ui/frame/ErrorState";
import { LoadingState } from "@/ui/frame/LoadingState";
import { StateMessage } from "@/ui/frame/StateMessage";
import { UserAvatar } from "../avatar/UserAvatar";
import { explainFailure } from "../backend/explainFailure";
import type { Text } from "../language/text";
import { useText } from "../language/useText";
import type { MemberProfile } from "./people";
import { texts } from "./texts";
import { useUserSearch } from "./useUserSearch";

interface UserSearchPickerProps {
  /** The host decides what a tap means; the picker keeps no selection. */
  onPick: (user: MemberProfile) => void;
  /** What is searched for at first. */
  initial?: string;
  /**
   * Turns each row into a toggle with a tick. Without it, `selectedIds` has no effect.
   */
  multiSelect?: boolean;
  selectedIds?: ReadonlySet<string>;
  /**
   * Blocks the rows only; the search field still takes input.
   */
  disabled?: boolean;
  /** Of a host that does not follow the interface language. */
  language?: keyof Text;
}

export function UserSearchPicker({
  onPick,
  initial = "",
  multiSelect,
  selectedIds,
  disabled,
  language,
}: UserSearchPickerProps) {
  const inInterfaceLanguage = useText();
  // A fixed `language` wins over the interface's. `explainFailure` does not go through `t`, so it
  // is handed the language separately.
  const t = (text: Text) => (language ? text[language] : inInterfaceLanguage(text));
  // Read on the first render only: a later change of `initial` leaves the query as it is.
  const [query, setQuery] = useState(initial);
  const search = useUserSearch(query);

  // A finished search without results draws the empty state and also an empty list, since the list
  // depends on the status alone.
  return (
    <div className="flex flex-1 flex-col gap-3">
      <SearchInput autoFocus value={query} onValueChange={setQuery} placeholder={t(texts.searchUsers)} />
      {search.status === "idle" && (
        <StateMessage icon={UserRoundSearch} title={t(texts.findSomeone)} description={t(texts.searchHint)} />
      )}
      {search.status === "searching" && <LoadingState />}
      {search.status === "failed" && (
        <ErrorState title={explainFailure(search.error, {}, language)} onRetry={search.retry} />
      )}
      {search.status === "done" && search.users.length === 0 && (
        <EmptyState icon={SearchX} tone="neutral" title={t(texts.noUsers)} />
      )}
      {search.status === "done" && (
        <ul className="-mx-2">
          {search.users.map((user) => (
            <li key={user.user_id}>
              <FoundUser
                user={user}
                selected={multiSelect ? Boolean(selectedIds?.has(user.user_id)) : undefined}
                disabled={disabled}
                onPick={() => onPick(user)}
              />
            </li>
          ))}
        </ul>
      )}
    </div>
  );
}

interface FoundUserProps {
  /**
   * False and undefined differ: false draws an empty circle and announces an unpressed toggle,
   * while undefined draws no circle and leaves out `aria-pressed`, so the row is a plain button.
   */
  user: MemberProfile;
  /** Undefined where only one user is picked. */
  selected: boolean | undefined;
  disabled?: boolean;
  onPick: () => void;
}

function FoundUser({ user, selected, disabled, onPick }: FoundUserProps) {
  // The "?" stands in for a missing name in the avatar only; the line beside it then stays blank.
  return (
    <button
      type="button"
      aria-pressed={selected}
      disabled={disabled}
      onClick={onPick}
      className="flex w-full items-center gap-3 rounded-control px-2 py-2.5 text-left transition-colors hover:bg-fill active:bg-fill disabled:opacity-50"
    >
      <UserAvatar src={user.avatar_url} name={user.display_name || "?"} size="lg" />
      <span className="min-w-0 flex-1">
        <span className="block truncate font-semibold">{user.display_name}</span>
        <span className="block text-muted text-sm tabular-nums">{user.zumi_number}</span>
      </span>
      {selected !== undefined && (
        <span
          aria-hidden
          className={clsx(
            "flex size-6 shrink-0 items-center justify-center rounded-full font-bold text-sm transition-colors",
            selected ? "bg-accent text-white" : "border-2 border-line-strong",
          )}
        >
          {selected && "✓"}
        </span>
      )}
    </button>
  );
}
