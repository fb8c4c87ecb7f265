import { QueryObserver } from "@tanstack/react-query";
import { Activity, lazy, type ReactNode, Suspense, useEffect, useState } from "react";
import { useAuth } from "@/core/auth/AuthProvider";
import { queryClient } from "@/core/backend/queryClient";
import { useFirstScreenShown } from "@/core/shell/firstScreen";

const NoRings = () => <></>;

/** Without its code, which a bad connection may hold back, no call comes in, but the pages stay. */
const RingListener = lazy(() => import("./RingListener").catch(() => ({ default: NoRings })));

/** Keeps what the pages behind a call have read, without which they would start afresh. */
function putAside() {
  const holds = queryClient
    .getQueryCache()
    .getAll()
    .map(({ options, queryKey }) =>
      new QueryObserver(queryClient, { ...options, queryKey, enabled: false }).subscribe(() => {}),
    );
  return () => {
    for (const release of holds) release();
    tellOfReturn();
  };
}

/** The focus went with the call's buttons. On the page's heading it tells whoever sees neither that the call is over. */
function tellOfReturn() {
  const heading = [...document.querySelectorAll("h1")].at(-1);
  if (!heading || document.activeElement !== document.body) return;
  heading.tabIndex = -1;
  heading.focus({ preventScroll: true });
}

/** Lets calls ring over any page, and puts an answered one in the place of the pages. Part of the first load. */
export function IncomingCallHost({ children }: { children: ReactNode }) {
  const { user } = useAuth();
  const listens = useFirstScreenShown();
  const [inCall, setInCall] = useState(false);
  useEffect(() => (inCall ? putAside() : undefined), [inCall]);

  return (
    <>
      {/* Hidden and not removed: whoever was writing when the phone rang finds their words again. */}
      <Activity mode={inCall ? "hidden" : "visible"}>{children}</Activity>
      <Suspense>{user && listens && <RingListener key={user.id} onInCall={setInCall} />}</Suspense>
    </>
  );
}
