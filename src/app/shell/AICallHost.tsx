import { lazy, useEffect, useEffectEvent } from "react";
import { useMatch } from "react-router";
import { useAuth } from "@/core/auth/AuthProvider";
import { isVisitor } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { OnDemand } from "@/core/shell/OnDemand";
import { useShellMode } from "@/core/shell/shellMode";
import { gestureMicStore, useGestureMicOpen } from "@/core/voice/gestureMic";
import { useNavigate } from "@/ui/frame/useNavigate";

const AICallScreen = lazy(async () => ({ default: (await import("@/calls/ai/AICallScreen")).AICallScreen }));

/** Draws the AI call. It stands beside the routes, so that a minimised call outlives any page and either shell. */
export function AICallHost() {
  const open = useGestureMicOpen();
  const navigate = useNavigate();
  const belowHome = useMatch("/home/*") !== null;
  const inMobileShell = useShellMode() === "mobile" && belowHome;

  // The call ends with its user's session, and when a call with a person takes the place of the pages.
  const userId = useAuth().user?.id;
  useEffect(() => (userId ? gestureMicStore.close : undefined), [userId]);

  const askToSignIn = useAskToSignIn();
  const turnDown = useEffectEvent(() => {
    // Whoever has just signed out needs no such notice.
    if (!gestureMicStore.get().open) return;
    gestureMicStore.close();
    askToSignIn();
  });
  const isRefused = open && isVisitor();
  useEffect(() => {
    if (isRefused) turnDown();
  }, [isRefused]);

  function close() {
    gestureMicStore.close();
    if (inMobileShell) navigate("/home/messages");
  }

  return <OnDemand onFail={close}>{open && !isRefused && <AICallScreen onClose={close} />}</OnDemand>;
}
