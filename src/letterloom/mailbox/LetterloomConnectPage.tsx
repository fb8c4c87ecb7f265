import { skipToken, useQuery } from "@tanstack/react-query";
import type { ReactNode } from "react";
import { Navigate, useSearchParams } from "react-router";
import { SignedOutState } from "@/core/auth/HiddenPast";
import { useAuthReady } from "@/core/auth/session";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { LETTERLOOM_HOME } from "../paths";
import { finishGmailBinding } from "./api";

const framed = (state: ReactNode) => (
  <Page title="📧 Zumi letterloom" alwaysBackTo={LETTERLOOM_HOME}>
    {state}
  </Page>
);

/** Where Google's consent returns to. The binding is finished here, as the user who is signed in. */
export default function LetterloomConnectPage() {
  const { accountId, isReady } = useAuthReady();
  const [query] = useSearchParams();
  const consent = { state: query.get("state") ?? "", code: query.get("code") ?? undefined };
  const binding = useQuery({
    queryKey: ["gmail_consent", accountId, consent],
    queryFn: accountId ? () => finishGmailBinding(consent) : skipToken,
    staleTime: "static",
    // A lost reply says nothing about the binding, and a repeat gets it again.
    retry: 2,
  });
  // Whoever began in the phone app comes back to the phone's browser.
  if (isReady && !accountId) return framed(<SignedOutState />);
  return (
    <QueryView query={binding} frame={framed}>
      {({ result }) => <Navigate to={`${LETTERLOOM_HOME}?gmail=${result}`} replace />}
    </QueryView>
  );
}
