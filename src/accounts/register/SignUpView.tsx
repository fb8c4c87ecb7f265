import { useEffect } from "react";
import { useAuthReady } from "@/core/auth/session";
import { useSignUpUnderWay } from "@/core/auth/signUpUnderWay";
import { RegisterCard } from "./RegisterCard";

interface SignUpViewProps {
  onSwitchToLogin: () => void;
  /** Leaves the page: the visitor has an account by now. */
  onDone: () => void;
}

/** The registration card as a page hosts it. */
export default function SignUpView({ onSwitchToLogin, onDone }: SignUpViewProps) {
  const { accountId } = useAuthReady();
  const underWay = useSignUpUnderWay();
  const alreadyIn = accountId !== null && !underWay;

  useEffect(() => {
    if (alreadyIn) onDone();
  }, [alreadyIn, onDone]);

  return alreadyIn ? null : <RegisterCard onSwitchToLogin={onSwitchToLogin} />;
}
