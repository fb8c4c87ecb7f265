import { useState } from "react";
import { runningCall } from "@/calls/runningCall";
import { useObservable } from "@/core/async/useObservable";
import { LazyScreen, screenCode } from "@/core/shell/LazyScreen";
import { useShellMode } from "@/core/shell/shellMode";

export const SHELLS = {
  desktop: screenCode(() => import("./desktop/DesktopLayout")),
  mobile: screenCode(() => import("./mobile/MobileHomeLayout")),
};

/** The frame of every page below "/home". A device fetches only the one that it shows. */
export function HomeShell() {
  const mode = useShellMode();
  const inCall = useObservable(runningCall) !== null;
  const [shown, setShown] = useState(mode);
  // A swap removes the screen that placed the call, and so would hang up on a user who resizes the window.
  if (shown !== mode && !inCall) setShown(mode);
  return <LazyScreen code={SHELLS[shown]} />;
}
