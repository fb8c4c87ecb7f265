import { useEffect } from "react";
import { useSearchParams } from "react-router";
import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { CONSENT_FAILURES, texts } from "./texts";

/** Tells how a consent ended, and takes that out of the address. */
export function useConsentResult() {
  const t = useText();
  const [query, setQuery] = useSearchParams();

  useEffect(() => {
    const result = query.get("gmail");
    if (result === null) return;
    const failure = CONSENT_FAILURES.get(result);
    if (result === "ok") toast.success(t(texts.connected), { id: "gmail" });
    else if (failure) toast.error(t(failure), { id: "gmail" });

    const rest = new URLSearchParams(query);
    rest.delete("gmail");
    setQuery(rest, { replace: true });
  }, [query, setQuery, t]);
}
