/*
 * Decides what the address for a new chat shows: the group or direct page with a session,
 * otherwise a prompt to sign in. The link to sign in replaces this entry in the history.
 */
import { LogIn } from "lucide-react";
import { useSearchParams } from "react-router";
import { useAuthReady } from "@/core/auth/session";
import { signInPath } from "@/core/auth/signInPath";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { NewDirectChatPage } from "./NewDirectChatPage";
import { NewGroupChatPage } from "./NewGroupChatPage";
import { texts } from "./texts";

export default function NewChatRoute() {
  const t = useText();
  const [query] = useSearchParams();
  const { session } = useAuthReady();
  // Just the exact value "group" counts. A missing or different `type` means a direct chat, in the
  // visitor's title too.
  const isGroup = query.get("type") === "group";
  if (session) return isGroup ? <NewGroupChatPage /> : <NewDirectChatPage />;

  // A visitor's search would find nobody, as if nobody were there.
  return (
    <Page title={t(isGroup ? texts.newGroup : texts.newChat)} backFallback="/home/messages">
      <EmptyState
        icon={LogIn}
        title={t(texts.signInToFind)}
        action={
          <ButtonLink replace to={signInPath()}>
            {t(texts.signIn)}
          </ButtonLink>
        }
      />
    </Page>
  );
}
