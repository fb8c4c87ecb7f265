import { useEffect, useEffectEvent } from "react";
import { useSearchParams } from "react-router";
import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { CONSENT_FAILURES, texts } from "./texts";

/** Tells how a consent ended, and takes that out of the address. */
export function useConsentResult(onConnected: () => void) {
  const t = useText();
  const [query, setQuery] = useSearchParams();
  // An effect event sees the latest onConnected without being a dependency, so a new callback does
  // not run the effect again.
  const welcome = useEffectEvent(() => {
    toast.success(t(texts.connected), { id: "gmail" });
    onConnected();
  });

  useEffect(() => {
    const result = query.get("gmail");
    if (result === null) return;
    const failure = CONSENT_FAILURES.get(result);
    if (result === "ok") welcome();
    else if (failure) toast.error(t(failure), { id: "gmail" });

    // Works on a copy and keeps the other parameters. The changed address runs the effect once
    // more, which then stops at null. Replacing the history entry keeps Back from repeating the
    // message.
    const rest = new URLSearchParams(query);
    rest.delete("gmail");
    setQuery(rest, { replace: true });
  }, [query, setQuery, t]);
}
