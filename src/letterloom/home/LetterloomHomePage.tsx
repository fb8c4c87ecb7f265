/*
 * Decides between the inbox and the invitation to connect, depending on whether the user has a
 * verified mailbox. A single refresh mutation pulls new mail, whether started by the button or by
 * a consent that has just succeeded. Its pending state is passed to the inbox, and when it settles
 * the letterloom queries are reloaded, which brings the pulled mail into view.
 */
import { useMutation, useQuery } from "@tanstack/react-query";
import { RefreshCw, SquarePen } from "lucide-react";
import { useAuthReady } from "@/core/auth/session";
import { reloadQueries } from "@/core/backend/queryClient";
import { useText } from "@/core/language/useText";
import { settings } from "@/core/settings";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { IconButton } from "@/ui/actions/IconButton";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { mailboxesQuery } from "../mailbox/api";
import { LETTERLOOM_HOME } from "../paths";
import { reportFailure } from "../reportFailure";
import { mailTexts } from "../texts";
import { pollInbox } from "./api";
import { ConnectIntro } from "./ConnectIntro";
import { InboxView } from "./InboxView";
import { SimulateButton } from "./SimulateButton";
import { texts } from "./texts";
import { useConsentResult } from "./useConsentResult";

/**
 * The inbox query's key begins with this same word, so the two must be renamed together.
 */
const reload = () => reloadQueries(["letterloom"]);

export default function LetterloomHomePage() {
  const t = useText();
  const { accountId: userId } = useAuthReady();
  const mailboxes = useQuery(mailboxesQuery(userId));
  // One verified mailbox is enough. While the rows are loading this is undefined, so the refresh
  // and compose buttons stay away. The null test is part of the condition so that TypeScript knows
  // userId is a string wherever isConnected holds, as InboxView requires.
  const isConnected = userId !== null && mailboxes.data?.some(({ verified }) => verified);
  // Also after a failure: some mail may have come, or the mailbox may have lost its connection.
  const refresh = useMutation({ mutationFn: pollInbox, onError: reportFailure, onSettled: reload });
  // Runs the first pull right after a successful consent, so the new mailbox does not wait for a
  // tap on refresh.
  useConsentResult(refresh.mutate);

  // The simulate button needs a signed-in user whose id equals the configured developer id. It
  // does not depend on a connected mailbox, unlike the two actions beside it.
  return (
    <Page
      title="📧 Zumi letterloom"
      subtitle={t(texts.subtitle)}
      alwaysBackTo="/home/apps"
      actions={
        <>
          {userId && userId === settings.developerUserId && (
            <SimulateButton userId={userId} onSimulated={reload} />
          )}
          {isConnected && (
            <>
              <IconButton
                label={t(texts.refresh)}
                icon={RefreshCw}
                loading={refresh.isPending}
                onClick={() => refresh.mutate()}
              />
              <ButtonLink
                to={`${LETTERLOOM_HOME}/compose`}
                size="sm"
                icon={SquarePen}
                className="max-sm:min-[24rem]:[&>svg]:hidden"
              >
                {/* A narrow phone needs the room for the title. */}
                <span className="max-[24rem]:sr-only">{t(mailTexts.compose)}</span>
              </ButtonLink>
            </>
          )}
        </>
      }
    >
      <QueryView query={mailboxes}>
        {() => (isConnected ? <InboxView userId={userId} isPulling={refresh.isPending} /> : <ConnectIntro />)}
      </QueryView>
    </Page>
  );
}
