/*
 * Asks for an e-mail address and has a reset link sent to it. The address is cleaned and checked
 * before the request, and a failure of either kind appears as a toast with the form still in
 * place. Once the request succeeds, a confirmation card replaces the form and the footer button
 * goes, so the page itself offers no second sending.
 */
import { useMutation } from "@tanstack/react-query";
import { AtSign, Mail, MailCheck } from "lucide-react";
import { useId, useState } from "react";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Page } from "@/ui/frame/Page";
import { StateMessage } from "@/ui/frame/StateMessage";
import { plainIdentifier } from "../../../../supabase/functions/_shared/catalogues/plainDigits";
import { isEmailAddress } from "../../register/signupRules";
import { sendResetLink } from "../api";
import { RECOVERY_PATHS } from "../paths";
import { textRule, requestTexts as texts } from "./texts";

/**
 * Keyed by the sign-in service's error codes. Both limits get the same text, as the user can do
 * the same about either: wait.
 */
const REFUSALS = { over_email_send_rate_limit: texts.tooOften, over_request_rate_limit: texts.tooOften };

export default function ForgotPasswordEmailPage() {
  const t = useText(textRule);
  // Ties the button in the footer to the form in the body, which doesn't contain it.
  const formId = useId();
  const [email, setEmail] = useState("");
  const request = useMutation({
    mutationFn: (address: string) => unwrap(sendResetLink(address)),
    onError: (error) => toast.error(explainFailure(error, REFUSALS)),
  });

  function send() {
    // The cleaned form is both checked and sent, while the field keeps what was typed. The button
    // only requires a non-empty field, so a malformed address is caught here, before any request.
    const address = plainIdentifier(email);
    if (isEmailAddress(address)) request.mutate(address);
    else toast.error(t(texts.invalid));
  }

  return (
    <Page
      width="narrow"
      title={t(texts.title)}
      backFallback={RECOVERY_PATHS.hub}
      footer={
        !request.isSuccess && (
          <Button
            type="submit"
            form={formId}
            size="lg"
            icon={Mail}
            loading={request.isPending}
            disabled={!email}
          >
            {t(texts.send)}
          </Button>
        )
      }
    >
      <p className="text-muted">{t(texts.line)}</p>
      {request.isSuccess ? (
        <Card padding="none" className="animate-pop-in">
          <StateMessage
            role="status"
            icon={MailCheck}
            tone="success"
            title={t(texts.sent)}
            description={t(texts.sentLine)}
          />
        </Card>
      ) : (
        <Form id={formId} onSubmit={send}>
          <Input
            icon={AtSign}
            inputMode="email"
            autoComplete="email"
            autoCapitalize="none"
            spellCheck={false}
            aria-label={t(texts.email)}
            placeholder="you@example.com"
            value={email}
            onChange={(event) => setEmail(event.target.value)}
          />
        </Form>
      )}
    </Page>
  );
}
