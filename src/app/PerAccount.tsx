import { Fragment, type ReactNode, useState } from "react";
import { useLocation } from "react-router";
import { useObservable } from "@/core/async/useObservable";
import { leftElsewhere, useAuthReady } from "@/core/auth/session";
import { useSignUpUnderWay } from "@/core/auth/signUpUnderWay";
import { afterChange, EMPTY_SCREEN } from "./screenOwner";

/**
 * Draws its children anew for the next account, which must neither see nor send what the last one has typed, and as soon as
 * that one has signed out in another window.
 */
export function PerAccount({ children }: { children: ReactNode }) {
  const { user } = useAuthReady();
  const { pathname } = useLocation();
  const [screen, setScreen] = useState(EMPTY_SCREEN);
  const hasLeft = useObservable(leftElsewhere);
  const now = afterChange(screen, useSignUpUnderWay() ? null : user, pathname, hasLeft);
  if (now !== screen) setScreen(now);
  return <Fragment key={now.turn}>{children}</Fragment>;
}
