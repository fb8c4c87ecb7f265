import { Smartphone } from "lucide-react";
import { useEffect, useEffectEvent } from "react";
import { useAuthReady } from "@/core/auth/session";
import { signInWanted } from "@/core/auth/signInWanted";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { CodeInput } from "@/ui/forms/CodeInput";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Select } from "@/ui/forms/Select";
import { Dialog } from "@/ui/overlays/Dialog";
import { SwitchLine } from "../frame/CardStep";
import { PHONE_DIAL_CODES } from "../identity/phone/dialCodes";
import { texts as registerTexts } from "../register/texts";
import { texts } from "./texts";
import { usePhoneSignIn } from "./usePhoneSignIn";

// Hong Kong numbers serve the identity check only.
const COUNTRY_CODES = PHONE_DIAL_CODES.filter(({ iso }) => iso !== "HK").map(({ code, flag }) => ({
  value: code,
  label: `${flag} ${code}`,
}));

interface BindAccountDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  onBound?: () => void;
  /** Why an account is needed just now. */
  reason?: string;
  /** The number, or what else was typed for it, of somebody who has an account already. */
  known?: string;
}

/** Turns a guest into a user by a code sent to their phone. `useRequireAuth` gives its props. */
export function BindAccountDialog({ open, onOpenChange, onBound, reason, known }: BindAccountDialogProps) {
  const t = useText();
  const { step, countryCode, phone, code, fullNumber, busy, edit, submit } = usePhoneSignIn(() => {
    onBound?.();
    onOpenChange(false);
  }, known);

  // The phone of somebody with another account would open them a second, empty one.
  function signInInstead() {
    onOpenChange(false);
    signInWanted.set(true);
  }

  // Who has signed in in another tab would leave that account for the phone's.
  const isNeedless = useAuthReady().accountId !== null && !busy;
  const close = useEffectEvent(() => onOpenChange(false));
  useEffect(() => {
    if (isNeedless) close();
  }, [isNeedless]);

  return (
    <Dialog
      size="sm"
      open={open}
      onOpenChange={onOpenChange}
      title={
        <>
          <Smartphone aria-hidden className="text-accent" />
          {t(known === undefined ? texts.title : texts.signInByText)}
        </>
      }
      description={reason ?? t(known === undefined ? texts.reason : texts.textOrEmail)}
    >
      {step === "phone" ? (
        <Form onSubmit={submit}>
          <div className="field-row">
            <Select
              aria-label={t(texts.countryCode)}
              value={countryCode}
              onValueChange={(value) => edit({ countryCode: value })}
              options={COUNTRY_CODES}
              className="w-30 shrink-0"
            />
            <Input
              type="tel"
              inputMode="numeric"
              autoComplete="tel-national"
              aria-label={t(texts.phone)}
              placeholder={t(texts.phone)}
              value={phone}
              onChange={(event) => edit({ phone: event.target.value })}
            />
          </div>
          <Button type="submit" block loading={busy}>
            {t(texts.sendCode)}
          </Button>
          <p className="text-center text-subtle text-xs">{t(texts.smsNote)}</p>
          {known === undefined && (
            <SwitchLine
              question={t(registerTexts.haveAccount)}
              action={t(texts.signIn)}
              onClick={signInInstead}
            />
          )}
        </Form>
      ) : (
        <Form onSubmit={submit}>
          <p className="text-center text-muted text-sm">{t(texts.sentTo(fullNumber))}</p>
          <CodeInput
            autoFocus
            aria-label={t(texts.code)}
            value={code}
            onValueChange={(value) => edit({ code: value })}
          />
          <Button type="submit" block loading={busy}>
            {t(known === undefined ? texts.verify : texts.signIn)}
          </Button>
          <Button variant="ghost" size="sm" disabled={busy} onClick={() => edit({ step: "phone" })}>
            {t(texts.otherNumber)}
          </Button>
        </Form>
      )}
    </Dialog>
  );
}
