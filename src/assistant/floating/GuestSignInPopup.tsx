import { clsx } from "clsx";
import { lazy, useState } from "react";
import { useLocation } from "react-router";
import { useText } from "@/core/language/useText";
import { OnDemand } from "@/core/shell/OnDemand";
import { Button } from "@/ui/actions/Button";
import { LoadingState } from "@/ui/frame/LoadingState";
import { useMyAICompanion } from "../companion/MyAICompanionProvider";
import type { SignInView } from "./GuestSignInPanel";
import { texts } from "./texts";

const GuestSignInPanel = lazy(() => import("./GuestSignInPanel"));

/** A guest's way into an account on the phone's home page. The open overlay takes its place. */
export function GuestSignInPopup() {
  const t = useText();
  const { pathname } = useLocation();
  const { state, mode, hidden } = useMyAICompanion();
  const [view, show] = useState<SignInView>("none");
  const signedIn = state === "logged_in" || state === "just_verified";
  if (hidden || signedIn || pathname !== "/home" || mode === "fullscreen") return null;

  if (view === "none" && state !== "awaiting") {
    return (
      <div className="my-2 flex max-w-60 shrink-0 grow gap-1.5 *:grow">
        <Button variant="outline" size="sm" className="rounded-full px-2.5" onClick={() => show("login")}>
          {t(texts.signIn)}
        </Button>
        <Button size="sm" className="rounded-full px-2.5" onClick={() => show("register")}>
          {t(texts.signUp)}
        </Button>
      </div>
    );
  }

  return (
    <section
      // Each card starts at its top, wherever the last one was scrolled to.
      key={view}
      data-panel
      aria-label={t(texts.account)}
      className={clsx(
        "fixed bottom-[calc(var(--safe-bottom)+5rem)] left-2 z-nav flex animate-rise flex-col",
        "peer max-h-[min(30rem,100dvh-10rem)] w-70 max-w-[calc(100%-1rem)] overflow-y-auto overscroll-contain rounded-sheet border border-line-strong bg-raised p-3 shadow-float",
        // An open keyboard leaves it little room above the tabs.
        "low:bottom-[calc(var(--safe-bottom)+0.5rem)] low:max-h-[calc(100dvh-5.5rem)]",
        // Dims the page without taking its taps.
        "outline-[100vmax] outline-scrim",
        // The account cards are made for a page.
        "[&>section]:gap-3 [&>section>button]:px-3 [&_h2]:text-title",
      )}
    >
      <OnDemand fallback={<LoadingState />} onFail={() => show("none")}>
        <GuestSignInPanel view={view} show={show} />
      </OnDemand>
    </section>
  );
}
