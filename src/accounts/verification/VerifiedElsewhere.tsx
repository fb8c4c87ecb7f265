import { useMutation } from "@tanstack/react-query";
import { Check, Mail, MailCheck } from "lucide-react";
import { useEffect } from "react";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { StatusPanel } from "../frame/StatusPanel";
import { sendResetLink } from "../recovery/api";
import { noteGuestJoining } from "../register/guestJoining";
import { texts } from "./texts";

interface VerifiedElsewhereProps {
  email: string;
  onSignIn: () => void;
}

/**
 * For the page that waited for a link which was followed in another browser. The password that was typed here counts no
 * more, and the last step there, which asks for one, may have been closed.
 */
export function VerifiedElsewhere({ email, onSignIn }: VerifiedElsewhereProps) {
  const t = useText();
  useEffect(() => noteGuestJoining(email), [email]);
  const link = useMutation({
    mutationFn: () => unwrap(sendResetLink(email)),
    onError: (error) => toast.error(explainFailure(error)),
  });
  return (
    <StatusPanel
      tone="success"
      emblem={<Check aria-hidden strokeWidth={2.5} className="size-10 animate-pop-in" />}
      title={t(texts.ready.title)}
      actions={
        <>
          <Button size="lg" onClick={onSignIn}>
            {t(texts.elsewhere.signIn)}
          </Button>
          <Button
            variant="secondary"
            icon={link.isSuccess ? MailCheck : Mail}
            loading={link.isPending}
            disabled={link.isSuccess}
            onClick={() => link.mutate()}
          >
            {t(link.isSuccess ? texts.elsewhere.mailed : texts.elsewhere.mailLink)}
          </Button>
        </>
      }
    >
      <p>{t(texts.elsewhere.line)}</p>
    </StatusPanel>
  );
}
