import { useEffect, useState } from "react";
import { useLocation, useNavigate } from "react-router";
import { useAuthReady } from "@/core/auth/session";
import { signInPath } from "@/core/auth/signInPath";
import { useText } from "@/core/language/useText";
import { Dialog } from "@/ui/overlays/Dialog";
import { AiRecoveryChat } from "../recovery/chat/AiRecoveryChat";
import { LoginCard } from "./LoginCard";
import { texts } from "./texts";

export default function SignInDialog({ onClose }: { onClose: () => void }) {
  const t = useText();
  const navigate = useNavigate();
  const { pathname } = useLocation();
  const { accountId } = useAuthReady();
  const [openedOn] = useState(pathname);
  const [isRecovering, setRecovering] = useState(false);

  // Another tab may sign in too, and "Forgot password?" leads away.
  const isOver = accountId !== null || pathname !== openedOn;
  useEffect(() => {
    if (isOver) onClose();
  }, [isOver, onClose]);

  return (
    <Dialog open closeByButtonOnly size="sm" title={t(texts.signIn)} onOpenChange={onClose}>
      {isRecovering ? (
        <AiRecoveryChat onBack={() => setRecovering(false)} />
      ) : (
        <LoginCard
          untitled
          onSwitchToRegister={() => navigate(`${signInPath()}&mode=signup`)}
          onAskAIRecover={() => setRecovering(true)}
          onSuccess={onClose}
        />
      )}
    </Dialog>
  );
}
