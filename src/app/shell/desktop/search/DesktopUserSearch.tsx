import { Search, X } from "lucide-react";
import { Popover } from "radix-ui";
import { type KeyboardEvent, useRef, useState } from "react";
import { useNavigate } from "react-router";
import { toast } from "sonner";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { findOrCreateDirectChat } from "@/core/chat/conversations";
import { chatPath } from "@/core/chat/paths";
import type { MemberProfile } from "@/core/chat/people";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/Button";
import { floatingPanel } from "@/ui/floatingPanel";
import { IconButton } from "@/ui/IconButton";
import { Input } from "@/ui/Input";
import { isSubmitKey } from "@/ui/isSubmitKey";
import { ListRow } from "@/ui/ListRow";
import { texts } from "./texts";
import { useUserSearch } from "./useUserSearch";

export function DesktopUserSearch() {
  const t = useText("zhAndTw");
  const navigate = useNavigate();
  const field = useRef<HTMLDivElement>(null);
  const [open, setOpen] = useState(false);
  const { text, type, search, tooShort, searchNow } = useUserSearch(() => setOpen(true));

  function clear() {
    type("");
    setOpen(false);
  }

  async function openChatWith(user: MemberProfile) {
    clear();
    const { data, error } = await findOrCreateDirectChat(user.user_id);
    if (error) toast.error(error.message || t(texts.openFailed));
    else navigate(chatPath(data.conversationId));
  }

  function searchOnEnter(event: KeyboardEvent) {
    if (isSubmitKey(event)) void searchNow();
  }

  function note() {
    if (search.status === "searching") return texts.searching;
    if (tooShort) return texts.tooShort;
    if (search.status === "idle") return texts.searching;
    return users.length === 0 ? texts.nobody : null;
  }

  const users = search.status === "done" ? search.users : [];
  const noteText = note();

  return (
    <Popover.Root open={open} onOpenChange={setOpen}>
      <Popover.Anchor ref={field} className="min-w-0 flex-1">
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
      </Popover.Anchor>
      {/* Not in a portal, so that Tab goes on from the field into the list. */}
      <Popover.Content
        aria-label={t(texts.search)}
        sideOffset={8}
        onOpenAutoFocus={(event) => event.preventDefault()}
        // A search field empties itself on Escape unless told otherwise.
        onEscapeKeyDown={(event) => {
          event.preventDefault();
          setOpen(false);
        }}
        onInteractOutside={(event) => {
          if (event.target instanceof Node && field.current?.contains(event.target)) event.preventDefault();
        }}
        className={`${floatingPanel} max-h-96 w-(--radix-popover-trigger-width) overflow-y-auto p-1.5`}
      >
        {noteText && (
          <p role="status" className="px-3 py-5 text-center text-muted text-sm">
            {t(noteText)}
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
      </Popover.Content>
    </Popover.Root>
  );
}
