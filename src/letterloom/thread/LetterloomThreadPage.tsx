import { useQuery } from "@tanstack/react-query";
import { MailQuestionMark } from "lucide-react";
import { useParams } from "react-router";
import { EmptyPast } from "@/core/auth/HiddenPast";
import { useAuthReady } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { LETTERLOOM_HOME } from "../paths";
import { threadQuery } from "./api";
import { ThreadView } from "./ThreadView";
import { texts } from "./texts";

export default function LetterloomThreadPage() {
  const t = useText();
  const { threadId = "" } = useParams();
  const thread = useQuery(threadQuery(useAuthReady().accountId, threadId));
  return (
    <QueryView
      query={thread}
      frame={(state) => (
        <Page title="Zumi letterloom" backFallback={LETTERLOOM_HOME}>
          {state}
        </Page>
      )}
      empty={
        <EmptyPast
          icon={MailQuestionMark}
          title={t(texts.notFound)}
          action={<ButtonLink to={LETTERLOOM_HOME}>{t(texts.backToInbox)}</ButtonLink>}
        />
      }
    >
      {(row) => <ThreadView key={row.id} thread={row} />}
    </QueryView>
  );
}
