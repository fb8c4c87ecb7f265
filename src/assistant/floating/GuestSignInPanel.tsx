import { LoginCard } from "@/accounts/login/LoginCard";
import { AiRecoveryChat } from "@/accounts/recovery/chat/AiRecoveryChat";
import { RegisterCard } from "@/accounts/register/RegisterCard";
import { AwaitedEmail } from "../awaiting/AwaitedEmail";
import { useMyAICompanion } from "../companion/MyAICompanionProvider";

export type SignInView = "none" | "login" | "register" | "ai_recover";

interface GuestSignInPanelProps {
  view: SignInView;
  show: (view: SignInView) => void;
}

export default function GuestSignInPanel({ view, show }: GuestSignInPanelProps) {
  const { state, refCode, setAwaitingEmail } = useMyAICompanion();

  if (state === "awaiting") return <AwaitedEmail onSignIn={() => show("login")} />;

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
