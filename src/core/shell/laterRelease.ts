import { useIsMutating } from "@tanstack/react-query";
import { useEffect, useState } from "react";
import { sessionStore } from "@/platform/deviceStore";
import { useObservable } from "../async/useObservable";
import { queryClient } from "../backend/queryClient";
import { ownConversations } from "../onAir/ownConversations";

const LOADED_FOR = "__chunk_reload__";
const LOOK_FOR_MS = 5000;

/** The script with which a page starts has another name in each release. */
const entryOf = (page: Document) => page.querySelector('script[type="module"][src]')?.getAttribute("src");

/** The entry of a release that came after this page. Null too where that cannot be told, as on a bad connection. */
async function findLaterRelease(): Promise<string | null> {
  try {
    const reply = await fetch("/", { cache: "no-store", signal: AbortSignal.timeout(LOOK_FOR_MS) });
    const entry = entryOf(new DOMParser().parseFromString(await reply.text(), "text/html"));
    // A load that did not bring it would not do so the next time: the host still gives out both.
    return entry && entry !== entryOf(document) && entry !== sessionStore.get(LOADED_FOR) ? entry : null;
  } catch {
    return null;
  }
}

/**
 * For what stands in the place of a page that is missing. After a release the server may no longer have this tab's code,
 * and the page opens by a full load of its address, once that ends no conversation and nothing that is being stored.
 */
export function useLaterRelease(): "looking" | "none" | "loading" | "waiting" {
  const [release, setRelease] = useState<string | null>();
  const isTalking = useObservable(ownConversations) > 0;
  const isStoring = useIsMutating({}, queryClient) > 0;
  const waits = isTalking || isStoring;

  useEffect(() => void findLaterRelease().then(setRelease), []);
  useEffect(() => {
    if (!release || waits) return;
    sessionStore.set(LOADED_FOR, release);
    location.reload();
  }, [release, waits]);

  if (release === undefined) return "looking";
  if (release === null) return "none";
  return waits ? "waiting" : "loading";
}
