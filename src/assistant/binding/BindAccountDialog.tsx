/*
 * Draws the two steps of binding a phone: a form for the number, then one for the code.
 * `usePhoneBinding` holds the draft, and `submit` serves both forms because the hook picks the
 * action from the current step. When the code is accepted, the hook's callback tells the caller
 * first and then closes the dialog. The dialog also closes itself when an account turns up while
 * no request of its own is running.
 */
import { Smartphone } from "lucide-react";
import { useEffect, useEffectEvent } from "react";
import { PHONE_DIAL_CODES } from "@/accounts/identity/phone/dialCodes";
import { useAuthReady } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { CodeInput } from "@/ui/forms/CodeInput";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Select } from "@/ui/forms/Select";
import { Dialog } from "@/ui/overlays/Dialog";
import { texts } from "./texts";
import { usePhoneBinding } from "./usePhoneBinding";

// Hong Kong numbers serve the identity check only.
const COUNTRY_CODES = PHONE_DIAL_CODES.filter(({ iso }) => iso !== "HK").map(({ code, flag }) => ({
  value: code,
  label: `${flag} ${code}`,
}));

/**
 * The parent owns `open`; the dialog only asks for a change through `onOpenChange`.
 */
interface BindAccountDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  /**
   * Called only after a code has been accepted, and not when the dialog is dismissed or closes
   * because an account already exists.
   */
  onBound?: () => void;
  /** Why an account is needed just now. */
  reason?: string;
}

/** Turns a guest into a user by a code sent to their phone. `useRequireAuth` gives its props. */
export function BindAccountDialog({ open, onOpenChange, onBound, reason }: BindAccountDialogProps) {
  const t = useText();
  // `busy` covers sending as well as verifying. It shows on the submit buttons and blocks the way
  // back to the number while a code is being checked.
  const { step, countryCode, phone, code, fullNumber, busy, edit, submit } = usePhoneBinding(() => {
    onBound?.();
    onOpenChange(false);
  });

  // Who has signed in in another tab would leave that account for the phone's.
  const isNeedless = useAuthReady().accountId !== null && !busy;
  // An effect event sees the latest `onOpenChange` without being a dependency, so a new callback
  // from the parent does not run the effect again.
  const close = useEffectEvent(() => onOpenChange(false));
  // While the dialog's own sign-in is being finished, `busy` keeps `isNeedless` false. Without
  // that, the new session could close the dialog before the account is registered and `onBound` is
  // called.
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
          {t(texts.title)}
        </>
      }
      description={reason ?? t(texts.reason)}
    >
      {step === "phone" ? (
        <Form onSubmit={submit}>
          <div className="flex gap-2">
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
            {t(texts.verify)}
          </Button>
          <Button variant="ghost" size="sm" disabled={busy} onClick={() => edit({ step: "phone" })}>
            {t(texts.otherNumber)}
          </Button>
        </Form>
      )}
    </Dialog>
  );
}
