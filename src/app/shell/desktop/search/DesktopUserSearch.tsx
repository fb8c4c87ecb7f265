/*
 * Lets a signed-in user search for people from the header and open a direct chat with one of them.
 * The search hook owns the text, the search status and the too-short flag, and opens the panel
 * through the callback it is given. This component turns that state into either one status line or
 * a list of people. Picking a person clears the field, finds or creates the chat, and then moves
 * to it unless the user has begun to write elsewhere.
 */
import { Search, X } from "lucide-react";
import { type KeyboardEvent, lazy, useRef, useState } from "react";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { explainFailure } from "@/core/backend/explainFailure";
import { findOrCreateDirectChat } from "@/core/chat/conversations";
import { chatPath } from "@/core/chat/paths";
import type { MemberProfile } from "@/core/chat/people";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { useText } from "@/core/language/useText";
import { OnDemand } from "@/core/shell/OnDemand";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { ListRow } from "@/ui/content/ListRow";
import { Input } from "@/ui/forms/Input";
import { isSubmitKey } from "@/ui/forms/isSubmitKey";
import { useNavigate } from "@/ui/frame/useNavigate";
import { textRule, texts } from "./texts";
import { useHeaderSearch } from "./useHeaderSearch";

/**
 * Loaded on first render, which happens only once the panel opens. `lazy` needs the module to have
 * a default export.
 */
const ResultsPanel = lazy(() => import("./ResultsPanel"));

export function DesktopUserSearch() {
  const t = useText(textRule);
  const navigate = useNavigate();
  const { session } = useAuthReady();
  // Wraps the input and is handed to the results panel, which is rendered beside the field and not
  // inside it.
  const field = useRef<HTMLDivElement>(null);
  // Besides the hook's callback, focusing the field opens the panel again, but only when a search
  // has left a status other than idle. A failed load of the panel sets it back to false.
  const [open, setOpen] = useState(false);
  const { text, type, search, tooShort, searchNow } = useHeaderSearch(() => setOpen(true));

  function clear() {
    type("");
    setOpen(false);
  }

  // The field is cleared before the request, so the panel closes at once. Focus is read after the
  // await, because the user may have moved into a textarea while waiting; the chat then exists,
  // but the page stays where it is.
  async function openChatWith(user: MemberProfile) {
    clear();
    const { data, error } = await findOrCreateDirectChat(user.user_id);
    // The rest of what they are writing to somebody else would go to this person.
    const writes = document.activeElement instanceof HTMLTextAreaElement;
    // Tested before the focus check, so a failure is reported even to someone who is writing.
    if (error) toast.error(t(texts.openFailed), { description: explainFailure(error) });
    else if (!writes) navigate(chatPath(data.conversationId));
  }

  function searchOnEnter(event: KeyboardEvent) {
    if (isSubmitKey(event)) void searchNow();
  }

  // The order matters. A missing session outranks any search state, and too-short text is ruled
  // out before idle, so idle here means text whose search has not started and reads as searching.
  // With results the last line gives false, and no note is drawn.
  function note() {
    if (!session) return t(texts.signInToFind);
    if (search.status === "searching") return t(texts.searching);
    if (tooShort) return t(texts.tooShort);
    if (search.status === "idle") return t(texts.searching);
    if (search.status === "failed") return explainFailure(search.error);
    return users.length === 0 && t(texts.nobody);
  }

  // Empty unless the search is done, so the list and a waiting or failure note never show
  // together. It must be set before `note()` is called, since that function reads it and a `const`
  // cannot be read before its declaration has run.
  const users = search.status === "done" ? search.users : [];
  const noteText = note();

  return (
    <>
      <div ref={field} className="min-w-0 flex-1">
        <Input
          type="search"
          autoComplete="off"
          icon={Search}
          aria-label={t(texts.placeholder)}
          placeholder={t(texts.placeholder)}
          value={text}
          onChange={(event) => type(event.target.value)}
          onKeyDown={searchOnEnter}
          onFocus={() => search.status !== "idle" && setOpen(true)}
          className="h-10 rounded-full border-transparent bg-fill text-sm"
          suffix={
            <>
              {text && <IconButton label={t(texts.clear)} icon={X} size="sm" onClick={clear} />}
              <Button
                variant="secondary"
                size="sm"
                className="-mr-0.5 min-h-7.5 rounded-full px-3"
                onClick={searchNow}
              >
                {t(texts.search)}
              </Button>
            </>
          }
        />
      </div>
      <OnDemand onFail={() => setOpen(false)}>
        {open && (
          <ResultsPanel label={t(texts.search)} field={field} onClose={() => setOpen(false)}>
            {noteText && (
              <p role="status" className="px-3 py-5 text-center text-muted text-sm">
                {noteText}
              </p>
            )}
            {users.map((user) => (
              <ListRow
                key={user.user_id}
                className="rounded-control"
                leading={<UserAvatar src={user.avatar_url} name={user.display_name || "?"} />}
                title={user.display_name}
                description={user.zumi_number && formatZumiNumber(user.zumi_number)}
                onClick={() => openChatWith(user)}
              />
            ))}
          </ResultsPanel>
        )}
      </OnDemand>
    </>
  );
}
