/*
 * Hosts the sign-up as a page; both exits replace the history entry, so Back does not return to a
 * finished or abandoned sign-up.
 */
import { useNavigate } from "@/ui/frame/useNavigate";
import { AccountFrame } from "../frame/AccountFrame";
import SignUpView from "./SignUpView";

export default function RegisterPage() {
  const navigate = useNavigate();
  return (
    <AccountFrame>
      <SignUpView
        onSwitchToLogin={() => navigate("/login", { replace: true })}
        onDone={() => navigate("/home", { replace: true })}
      />
    </AccountFrame>
  );
}
