import { Activity, type ReactNode, useLayoutEffect, useState } from "react";
import { useLocation } from "react-router";
import { useObservable } from "@/core/async/useObservable";
import { leftElsewhere, useAuthReady } from "@/core/auth/session";
import { useSignUpUnderWay } from "@/core/auth/signUpUnderWay";
import { pauseFilms } from "@/platform/audio/pauseFilms";
import { afterChange, EMPTY_SCREEN } from "./screenOwner";

/** What is out of sight must not be heard either. */
function Screen({ children }: { children: ReactNode }) {
  useLayoutEffect(() => pauseFilms, []);
  return children;
}

/**
 * Draws its children anew for the next account, which must neither see nor send what the last one has typed. Where that
 * one has signed out in another window, nobody sees it from then on.
 */
export function PerAccount({ children }: { children: ReactNode }) {
  const { user } = useAuthReady();
  const { pathname } = useLocation();
  const [screen, setScreen] = useState(EMPTY_SCREEN);
  const hasLeft = useObservable(leftElsewhere);
  const now = afterChange(screen, useSignUpUnderWay() ? null : user, pathname, hasLeft);
  if (now !== screen) setScreen(now);
  return (
    <>
      {now.hidden !== null && (
        <Activity key={now.hidden} mode="hidden">
          <Screen>{children}</Screen>
        </Activity>
      )}
      <Activity key={now.turn}>
        <Screen>{children}</Screen>
      </Activity>
    </>
  );
}
