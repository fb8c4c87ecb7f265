import { useQuery } from "@tanstack/react-query";
import { Navigate, useSearchParams } from "react-router";
import { LoadingState } from "@/ui/frame/LoadingState";
import { LETTERLOOM_HOME } from "../paths";
import { finishGmailBinding } from "./api";

/** Where Google's consent returns to. The binding is finished here, as the user who is signed in. */
export default function LetterloomConnectPage() {
  const [query] = useSearchParams();
  const consent = { state: query.get("state") ?? "", code: query.get("code") ?? undefined };
  // A query, so that the state, which serves once, is sent once however often the page mounts.
  const { data, isPending } = useQuery({
    queryKey: ["gmail_consent", consent],
    queryFn: () => finishGmailBinding(consent),
    staleTime: "static",
    retry: false,
  });
  if (isPending) return <LoadingState className="h-full" />;
  return <Navigate to={`${LETTERLOOM_HOME}?gmail=${data?.result ?? "error"}`} replace />;
}
