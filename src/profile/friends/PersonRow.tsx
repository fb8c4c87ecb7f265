/*
 * Shows a person as a list row with a button for the friend request, and opens a card when the row
 * is pressed. The state and the request belong to the page around it: the row displays the one and
 * calls for the other, and itself remembers only whether the card is open. Once the two are
 * friends, the card also offers a chat.
 */
import { MessageCircle } from "lucide-react";
import { useState } from "react";
import { useAuthReady } from "@/core/auth/session";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { useText } from "@/core/language/useText";
import { PersonCard } from "@/core/personCard/PersonCard";
import { useDirectChat } from "@/core/personCard/useDirectChat";
import { Button } from "@/ui/actions/Button";
import { ListRow } from "@/ui/content/ListRow";
import type { Person } from "./api";
import { texts } from "./texts";
import type { RequestState } from "./useFriendRequests";

export function PersonRow({
  person,
  state,
  onAdd,
}: {
  person: Person;
  /**
   * Also the key of the button's label in `texts`, so each state needs an entry there. Only "add"
   * leaves the button enabled, which prevents a second request while one is on its way.
   */
  state: RequestState;
  /**
   * The result is ignored, even that of an async function, so the caller has to deal with its
   * failures.
   */
  onAdd: () => void;
}) {
  const t = useText();
  const { accountId } = useAuthReady();
  const [isOpen, setOpen] = useState(false);
  const { user_id, avatar_url, display_name, zumi_number } = person;
  // A missing name gets a common label here, while the avatar takes the person's number instead.
  const name = display_name || t(texts.unnamed);
  // False for the user's own row and also while no account is known; the card then gets no target.
  const isOther = accountId !== null && accountId !== user_id;
  return (
    <>
      <ListRow
        truncate
        leading={<UserAvatar size="lg" src={avatar_url} name={display_name || zumi_number} />}
        title={name}
        description={<span className="tabular-nums">{zumi_number}</span>}
        onClick={() => setOpen(true)}
        trailing={
          <Button
            size="sm"
            variant={state === "add" ? "primary" : "secondary"}
            disabled={state !== "add"}
            onClick={onAdd}
          >
            {t(texts[state])}
          </Button>
        }
      />
      {isOpen && (
        <PersonCard
          name={name}
          picture={<UserAvatar size="2xl" src={avatar_url} name={display_name || zumi_number} />}
          target={isOther ? { targetUserId: user_id } : null}
          onClose={() => setOpen(false)}
          footer={state === "added" && <ChatButton userId={user_id} />}
        >
          <p className="text-muted text-sm tabular-nums">Zumi: {zumi_number}</p>
        </PersonCard>
      )}
    </>
  );
}

/**
 * A component of its own, so that `useDirectChat` runs only where a chat is offered: a hook may
 * not be called under a condition.
 */
function ChatButton({ userId }: { userId: string }) {
  const t = useText();
  const { opening, openChat } = useDirectChat(userId);
  return (
    <Button icon={MessageCircle} loading={opening} onClick={openChat}>
      {t(texts.chat)}
    </Button>
  );
}
