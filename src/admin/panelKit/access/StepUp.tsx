/*
 * Shows a notice that a session is needed, with the password dialog open over it from the start.
 * Closing the dialog leaves the notice, whose button opens it again.
 */
import { ShieldCheck } from "lucide-react";
import { useState } from "react";
import { AdminStepUpDialog } from "@/core/admin/AdminStepUpDialog";
import { Button } from "@/ui/actions/Button";
import { StateMessage } from "@/ui/frame/StateMessage";
import { words } from "../texts";
import { useConsoleText } from "../useConsoleText";

/** Stands in for a console until its administrator, who has the grant, opens an admin session. */
export function StepUp() {
  const t = useConsoleText();
  const [asking, setAsking] = useState(true);
  // Success only closes the dialog. The console itself returns once OperatorGate finds the admin
  // session.
  return (
    <>
      <StateMessage
        className="h-full"
        icon={ShieldCheck}
        tone="accent"
        titleAs="h1"
        title={t(words.sessionNeeded)}
        action={<Button onClick={() => setAsking(true)}>{t(words.enterPassword)}</Button>}
      />
      <AdminStepUpDialog open={asking} onOpenChange={setAsking} onSuccess={() => setAsking(false)} />
    </>
  );
}
