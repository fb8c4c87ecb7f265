import { useQuery } from "@tanstack/react-query";
import { Navigate, useSearchParams } from "react-router";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { LETTERLOOM_HOME } from "../paths";
import { finishGmailBinding } from "./api";

/** Where Google's consent returns to. The binding is finished here, as the user who is signed in. */
export default function LetterloomConnectPage() {
  const [query] = useSearchParams();
  const consent = { state: query.get("state") ?? "", code: query.get("code") ?? undefined };
  const binding = useQuery({
    queryKey: ["gmail_consent", consent],
    queryFn: () => finishGmailBinding(consent),
    staleTime: "static",
    // A lost reply says nothing about the binding, and a repeat gets it again.
    retry: 2,
  });
  return (
    <QueryView
      query={binding}
      frame={(state) => (
        <Page title="📧 Zumi letterloom" alwaysBackTo={LETTERLOOM_HOME}>
          {state}
        </Page>
      )}
    >
      {({ result }) => <Navigate to={`${LETTERLOOM_HOME}?gmail=${result}`} replace />}
    </QueryView>
  );
}
