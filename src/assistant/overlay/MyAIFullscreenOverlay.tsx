/*
 * Decides when the full-size panel is on screen and sends signed-in users elsewhere. One effect
 * switches the companion to fullscreen when its state becomes `just_verified`; the other reacts to
 * fullscreen while logged in by collapsing the companion and opening the chat. The panel's code is
 * loaded lazily, on its first showing.
 */
import { lazy, useEffect, useEffectEvent } from "react";
import { useExclusive } from "@/core/async/useExclusive";
import { explainFailure } from "@/core/backend/explainFailure";
import { openMyAIChat } from "@/core/chat/myAIChat";
import { useText } from "@/core/language/useText";
import { OnDemand } from "@/core/shell/OnDemand";
import { useNavigate } from "@/ui/frame/useNavigate";
import { toast } from "@/ui/overlays/lazyToast";
import { useMyAICompanion } from "../companion/MyAICompanionProvider";
import { texts } from "./texts";

const OverlayPanel = lazy(() => import("./OverlayPanel"));

/** The companion at full size. A signed-in user is led to the My AI conversation instead. */
export function MyAIFullscreenOverlay() {
  const t = useText();
  const navigate = useNavigate();
  const { mode, state, auth, hidden, setMode, collapseToDot } = useMyAICompanion();
  const [, runHandOver] = useExclusive();
  const fullscreen = mode === "fullscreen";

  const handOver = useEffectEvent(() =>
    runHandOver(async () => {
      // Collapsing comes before the wait, so the companion need not stay at full size while the
      // chat opens. A failure to open ends in a toast.
      collapseToDot();
      await openMyAIChat(navigate).catch((error: Error) =>
        toast.error(t(texts.openFailed), { description: explainFailure(error) }),
      );
    }),
  );

  useEffect(() => {
    if (state === "just_verified") setMode("fullscreen");
  }, [state, setMode]);

  useEffect(() => {
    if (fullscreen && state === "logged_in") void handOver();
  }, [fullscreen, state]);

  // `logged_in` is excluded here as well, so the panel does not flash up before the effect above
  // hands over.
  const shown = fullscreen && auth.authReady && !hidden && state !== "logged_in";
  return <OnDemand onFail={collapseToDot}>{shown && <OverlayPanel />}</OnDemand>;
}
