/*
 * Leads the user through verifying a phone number: entering it, typing the texted code and seeing
 * the confirmation. usePhoneCheck holds the stage, the input and the requests; the page draws the
 * form of the current stage and passes what is typed back to the hook. The submit button stands in
 * the page's footer, outside the form, and reaches it through the shared form id.
 */
import { Smartphone } from "lucide-react";
import { useId } from "react";
import { useAuthReady } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { settings } from "@/core/settings";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Alert } from "@/ui/content/Alert";
import { IconTile } from "@/ui/content/IconTile";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Select } from "@/ui/forms/Select";
import { Page } from "@/ui/frame/Page";
import { KYC_PATHS } from "../paths";
import { StepDone } from "../StepDone";
import { TestModeBanner } from "../TestModeBanner";
import { texts } from "../texts";
import { PHONE_DIAL_CODES } from "./dialCodes";
import { phoneTexts, textRule } from "./texts";
import { usePhoneCheck } from "./usePhoneCheck";

/**
 * In milliseconds, so 1.2 seconds; StepDone takes it as returnAfterMs.
 */
const RETURN_MS = 1200;
/**
 * Built once when the module loads, as the list is constant. The entry for AU becomes the value
 * "+61" with its flag and code as the label, and that value is what fullNumberOf later takes as
 * the dial code.
 */
const DIAL_OPTIONS = PHONE_DIAL_CODES.map(({ code, flag }) => ({ value: code, label: `${flag} ${code}` }));

export default function KycPhonePage() {
  const t = useText(textRule);
  // One id serves both the number form and the code form, because the stage lets only one of them
  // be mounted at a time.
  const formId = useId();
  const check = usePhoneCheck();
  const { stage, busy, secondsLeft } = check;
  // Number on the signed-in account, to which the alert adds a plus. When it is undefined or
  // empty, the alert is left out.
  const signInPhone = useAuthReady().user?.phone;

  // The footer button submits whichever form is mounted, which calls check.send in the enter stage
  // and check.verify in the otp stage; in the done stage it is gone. The number can't be edited
  // while busy, because fullNumber follows the field and would no longer be the number that was
  // texted. Resending uses the same send as the first form and is blocked while secondsLeft is
  // above zero: at 42 the button reads "42s". The one-time-code hint lets a browser offer the code
  // from the message.
  return (
    <Page
      width="narrow"
      title={t(texts.bindPhone)}
      leading={<IconTile icon={Smartphone} size="sm" />}
      backFallback={KYC_PATHS.hub}
      footer={
        stage.name !== "done" && (
          <Button type="submit" form={formId} size="lg" loading={busy}>
            {t(stage.name === "otp" ? phoneTexts.verify : phoneTexts.send)}
          </Button>
        )
      }
    >
      <TestModeBanner>
        {t(phoneTexts.testMode)}
        <b className="font-mono">{settings.kycTestCode}</b>
      </TestModeBanner>

      {stage.name === "enter" && signInPhone && (
        <Alert role="note" variant="warning">
          <p>{t(phoneTexts.signsInBy(`+${signInPhone}`))}</p>
          <ButtonLink variant="link" size="sm" to="/home/feedback">
            {t(phoneTexts.writeToUs)}
          </ButtonLink>
        </Alert>
      )}
      {stage.name === "enter" && (
        <Form id={formId} onSubmit={check.send}>
          <p className="text-muted">{t(phoneTexts.prompt)}</p>
          <div className="field-row">
            <Select
              aria-label={t(phoneTexts.dialCode)}
              className="w-32 shrink-0"
              options={DIAL_OPTIONS}
              value={check.dialCode}
              onValueChange={check.setDialCode}
              disabled={busy}
            />
            <Input
              type="tel"
              autoComplete="tel-national"
              aria-label={t(phoneTexts.number)}
              placeholder={t(phoneTexts.number)}
              value={check.number}
              onChange={(event) => check.setNumber(event.target.value)}
              readOnly={busy}
            />
          </div>
        </Form>
      )}

      {stage.name === "otp" && (
        <Form id={formId} onSubmit={check.verify}>
          <p className="text-muted">
            {t(phoneTexts.sentTo(check.fullNumber))}
            {stage.mock && t(phoneTexts.mock)}
          </p>
          <Input
            autoFocus
            size="lg"
            inputMode="numeric"
            autoComplete="one-time-code"
            className="text-center tracking-[0.4em]"
            aria-label={t(phoneTexts.code)}
            placeholder={settings.kycTestMode ? settings.kycTestCode : undefined}
            value={check.code}
            onChange={(event) => check.typeCode(event.target.value)}
          />
          <div className="flex justify-between">
            <Button variant="ghost" size="sm" disabled={busy} onClick={check.changeNumber}>
              {t(phoneTexts.changeNumber)}
            </Button>
            <Button
              variant="ghost"
              size="sm"
              className="tabular-nums"
              disabled={busy || secondsLeft > 0}
              onClick={check.send}
            >
              {secondsLeft > 0 ? `${secondsLeft}s` : t(phoneTexts.resend)}
            </Button>
          </div>
        </Form>
      )}

      {stage.name === "done" && (
        <StepDone title={t(phoneTexts.verified)} description={check.fullNumber} returnAfterMs={RETURN_MS} />
      )}
    </Page>
  );
}
