/*
 * Shows a search for people, where a pick finds or creates the direct chat with that person and
 * opens it. A `to` in the address fills the search in advance.
 */
import { useSearchParams } from "react-router";
import { unwrap } from "@/core/backend/outcome";
import { findOrCreateDirectChat } from "@/core/chat/conversations";
import { UserSearchPicker } from "@/core/chat/UserSearchPicker";
import { useText } from "@/core/language/useText";
import { Page } from "@/ui/frame/Page";
import { texts } from "./texts";
import { useStartChat } from "./useStartChat";

export function NewDirectChatPage() {
  const t = useText();
  const [query] = useSearchParams();
  const { start, starting } = useStartChat(
    (otherId: string) => unwrap(findOrCreateDirectChat(otherId)),
    "Failed to start chat",
  );
  // `starting` stays true after success, so the picker remains disabled until the chat's page
  // replaces this one.
  return (
    <Page title={t(texts.newChat)} backFallback="/home/messages">
      <UserSearchPicker
        initial={query.get("to") ?? ""}
        disabled={starting}
        onPick={(user) => start(user.user_id)}
      />
    </Page>
  );
}
