import { lazy, useEffect, useState } from "react";
import { useLocation } from "react-router";
import { useAuthReady } from "@/core/auth/session";
import { useSignUpUnderWay } from "@/core/auth/signUpUnderWay";
import { useText } from "@/core/language/useText";
import { OnDemand } from "@/core/shell/OnDemand";
import { LoadingState } from "@/ui/frame/LoadingState";
import { Dialog } from "@/ui/overlays/Dialog";
import { AiRecoveryChat } from "../recovery/chat/AiRecoveryChat";
import { LoginCard } from "./LoginCard";
import { texts } from "./texts";

const RegisterCard = lazy(async () => ({
  default: (await import("../register/RegisterCard")).RegisterCard,
}));

/** Every way into an account, over a page that stays as it is. */
export default function SignInDialog({ onClose }: { onClose: () => void }) {
  const t = useText();
  const { pathname } = useLocation();
  const { accountId } = useAuthReady();
  const signsUp = useSignUpUnderWay();
  const [openedOn] = useState(pathname);
  const [view, show] = useState<"login" | "register" | "recover">("login");

  // Another tab may sign in too.
  const isOver = (accountId !== null && !signsUp) || pathname !== openedOn;
  useEffect(() => {
    if (isOver) onClose();
  }, [isOver, onClose]);

  const toLogin = () => show("login");
  return (
    <Dialog
      open
      closeByButtonOnly
      size="sm"
      title={t(view === "register" ? texts.signUp : texts.signIn)}
      onOpenChange={onClose}
    >
      {view === "login" && (
        <LoginCard
          inDialog
          onSwitchToRegister={() => show("register")}
          onAskAIRecover={() => show("recover")}
          onSuccess={onClose}
        />
      )}
      {view === "register" && (
        <OnDemand fallback={<LoadingState />} onFail={toLogin}>
          <RegisterCard onSwitchToLogin={toLogin} />
        </OnDemand>
      )}
      {view === "recover" && <AiRecoveryChat onBack={toLogin} />}
    </Dialog>
  );
}
