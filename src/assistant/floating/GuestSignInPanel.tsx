import { toast } from "sonner";
import { LoginCard } from "@/accounts/login/LoginCard";
import { AiRecoveryChat } from "@/accounts/recovery/chat/AiRecoveryChat";
import { RegisterCard } from "@/accounts/register/RegisterCard";
import { useText } from "@/core/language/useText";
import { AwaitedEmail } from "../awaiting/AwaitedEmail";
import { useMyAICompanion } from "../companion/MyAICompanionProvider";
import { texts } from "./texts";

export type SignInView = "none" | "login" | "register" | "ai_recover";

interface GuestSignInPanelProps {
  view: SignInView;
  show: (view: SignInView) => void;
}

export default function GuestSignInPanel({ view, show }: GuestSignInPanelProps) {
  const t = useText();
  const { state, refCode, setAwaitingEmail } = useMyAICompanion();

  // A link opened in another browser brings no session here. Where one does come, the panel goes away.
  function offerSignIn() {
    toast.success(t(texts.verified));
    show("login");
  }

  if (state === "awaiting") return <AwaitedEmail onVerified={offerSignIn} />;

  switch (view) {
    case "login":
      return (
        <LoginCard
          onBack={() => show("none")}
          onSwitchToRegister={() => show("register")}
          onAskAIRecover={() => show("ai_recover")}
          onSuccess={() => show("none")}
        />
      );
    case "ai_recover":
      return <AiRecoveryChat onBack={() => show("login")} />;
    case "register":
      return (
        <RegisterCard
          initialRefCode={refCode}
          onBack={() => show("none")}
          onSwitchToLogin={() => show("login")}
          onRegistered={(email) => {
            show("none");
            setAwaitingEmail(email);
          }}
        />
      );
    case "none":
      return null;
  }
}
