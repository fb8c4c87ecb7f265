import { lazy, useCallback, useEffect, useState } from "react";
import { useSearchParams } from "react-router";
import { useAuthReady } from "@/core/auth/session";
import { isInAppPath } from "@/core/navigation/inAppPath";
import { OnDemand } from "@/core/shell/OnDemand";
import { LoadingState } from "@/ui/frame/LoadingState";
import { useNavigate } from "@/ui/frame/useNavigate";
import { AccountFrame } from "../frame/AccountFrame";
import { LoginCard } from "./LoginCard";
import { forgetPostLoginPath, readPostLoginPath } from "./postLoginPath";

const SignUpView = lazy(() => import("../register/SignUpView"));
const AiRecoveryChat = lazy(() =>
  import("../recovery/chat/AiRecoveryChat").then((module) => ({ default: module.AiRecoveryChat })),
);

type View = "login" | "register" | "ai_recover";

/** Leaves for the page that the visitor was on their way to. */
function useLeave() {
  const navigate = useNavigate();
  const [query] = useSearchParams();
  // Read at opening: by the time a sign-in returns, `PostLoginRedirect` has taken the path from the store.
  const [remembered] = useState(readPostLoginPath);
  const asked = query.get("redirect");
  const target = isInAppPath(asked) ? asked : (remembered ?? "/home");

  return useCallback(() => {
    forgetPostLoginPath();
    navigate(target, { replace: true });
  }, [navigate, target]);
}

/** The view, which the query key "mode" follows. */
function useView() {
  const [query, setQuery] = useSearchParams();
  const [view, setView] = useState<View>(query.get("mode") === "signup" ? "register" : "login");

  useEffect(() => {
    const mode = view === "register" ? "signup" : null;
    if (query.get("mode") === mode) return;
    const next = new URLSearchParams(query);
    if (mode) next.set("mode", mode);
    else next.delete("mode");
    setQuery(next, { replace: true });
  }, [view, query, setQuery]);

  return [view, setView] as const;
}

export default function LoginPage() {
  const navigate = useNavigate();
  const { accountId } = useAuthReady();
  const [view, setView] = useView();
  const leave = useLeave();

  // The background biometric sign-in, or a link followed in another tab, leaves nothing to do here.
  const alreadyIn = accountId !== null && view === "login";
  useEffect(() => {
    if (alreadyIn) leave();
  }, [alreadyIn, leave]);

  return (
    <AccountFrame>
      <OnDemand key={view} fallback={<LoadingState />} onFail={() => setView("login")}>
        {view === "login" && (
          <LoginCard
            onBack={() => navigate("/")}
            onSwitchToRegister={() => setView("register")}
            onAskAIRecover={() => setView("ai_recover")}
            onSuccess={leave}
          />
        )}
        {view === "register" && <SignUpView onSwitchToLogin={() => setView("login")} onDone={leave} />}
        {view === "ai_recover" && <AiRecoveryChat onBack={() => setView("login")} />}
      </OnDemand>
    </AccountFrame>
  );
}
