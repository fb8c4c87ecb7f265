import { useState } from "react";
import { useLocation } from "react-router";
import { useObservable } from "@/core/async/useObservable";
import { ownConversations } from "@/core/onAir/ownConversations";
import { LazyScreen, screenCode } from "@/core/shell/LazyScreen";
import { useShellMode } from "@/core/shell/shellMode";

export const SHELLS = {
  desktop: screenCode(() => import("./desktop/DesktopLayout")),
  mobile: screenCode(() => import("./mobile/MobileHomeLayout")),
};

/** The frame of every page below "/home". A device fetches only the one that it shows. */
export function HomeShell() {
  const mode = useShellMode();
  const { pathname } = useLocation();
  const inConversation = useObservable(ownConversations) > 0;
  const [editedOn, setEditedOn] = useState<string | null>(null);
  const [shown, setShown] = useState(mode);
  // A swap draws the page anew, and so would hang up on a user who resizes or zooms the window, or lose their text.
  if (shown !== mode && !inConversation && editedOn !== pathname) setShown(mode);
  return (
    <div className="contents" onInput={() => setEditedOn(pathname)}>
      <LazyScreen code={SHELLS[shown]} />
    </div>
  );
}
