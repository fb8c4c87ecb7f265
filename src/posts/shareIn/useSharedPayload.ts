import { useEffect, useState } from "react";
import { useLocation } from "react-router";
import * as z from "zod/mini";
import { onAppEvent } from "@/platform/appEvents";
import type { SharedPayload } from "@/platform/native/sharedPayload";
import { takeSharedFiles } from "@/platform/shareTarget";

/** What the app itself shares. It may be too long for an address, and a reload keeps it. */
const ownShare = z.catch(z.object({ text: z.string() }), { text: "" });

/** The latest share: from the address, from before the page opened, or arriving while it is open. */
export function useSharedPayload(): SharedPayload {
  const { state, search, hash } = useLocation();
  const [payload, setPayload] = useState<SharedPayload>(() => {
    const words = new URLSearchParams(hash.slice(1) || search);
    return {
      title: words.get("title") ?? "",
      text: words.get("text") ?? ownShare.parse(state).text,
      url: words.get("url") ?? "",
      files: [],
    };
  });

  useEffect(() => {
    function take(shared: SharedPayload | null | undefined) {
      // Left in the slot, it would come back at the page's next opening.
      window.__zumi_shared_payload__ = null;
      if (shared) setPayload((current) => ({ ...current, ...shared }));
    }
    take(window.__zumi_shared_payload__);
    takeSharedFiles().then(
      (files) => files.length > 0 && setPayload((current) => ({ ...current, files })),
      () => console.warn("[posts/shareIn] the shared files could not be read"),
    );
    return onAppEvent("zumi:shared", take);
  }, []);

  return payload;
}
