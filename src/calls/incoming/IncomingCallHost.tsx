import { lazy, type ReactNode, Suspense, useState } from "react";
import { useAuth } from "@/core/auth/AuthProvider";
import { useFirstScreenShown } from "@/core/shell/firstScreen";

const RingListener = lazy(() => import("./RingListener"));

/** Lets calls ring over any page, and puts an answered one in the place of the pages. Part of the first load. */
export function IncomingCallHost({ children }: { children: ReactNode }) {
  const { user } = useAuth();
  const listens = useFirstScreenShown();
  const [inCall, setInCall] = useState(false);
  return (
    <>
      {!inCall && children}
      <Suspense>{user && listens && <RingListener key={user.id} onInCall={setInCall} />}</Suspense>
    </>
  );
}
