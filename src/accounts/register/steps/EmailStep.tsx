/*
 * Opens the registration with two ways in: a biometric card, shown where the device supports it,
 * and a form for the email address. Nothing is sent from here. What is typed goes through the
 * shared fields into the registration draft, and moving on is just a change of screen. The invite
 * field disappears by itself when the registration already came with a referral code.
 */
import { ChevronRight } from "lucide-react";
import type { ReactNode } from "react";
import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { CardButton } from "@/ui/content/Card";
import { Form } from "@/ui/forms/Form";
import { isBiometricSupported } from "../../biometric/availability";
import { CardStep, Divider } from "../../frame/CardStep";
import { isEmailAddress } from "../signupRules";
import { texts } from "../texts";
import type { Registration } from "../useRegistration";
import { EmailField, InviteField } from "./fields";

interface EmailStepProps {
  registration: Registration;
  /**
   * Handed to CardStep as it is, undefined included, since this screen has no earlier one of its
   * own to name.
   */
  onBack?: () => void;
  footer: ReactNode;
}

export function EmailStep({ registration, onBack, footer }: EmailStepProps) {
  const t = useText();

  // Tests registration.email, the form that plainIdentifier made of the draft, because later
  // screens use that one too. A bad address leaves the screen and the draft as they were.
  function submit() {
    if (isEmailAddress(registration.email)) registration.show("auth_method_select");
    else toast.error(t(texts.invalid.email));
  }

  return (
    <CardStep title={t(texts.start.title)} onBack={onBack}>
      {isBiometricSupported() && (
        <>
          <CardButton
            variant="accent"
            className="flex items-center gap-3 border-accent/50"
            onClick={() => registration.show("bio_register_form")}
          >
            <span className="flex-1">
              <span className="flex flex-wrap items-center gap-x-2 text-title">
                {t(texts.start.biometric)}
                <Badge>{t(texts.recommended)}</Badge>
              </span>
              <span className="mt-1 block text-muted text-sm">{t(texts.start.biometricCaption)}</span>
            </span>
            <ChevronRight aria-hidden className="size-5 shrink-0 text-accent" />
          </CardButton>
          <Divider>{t(texts.start.or)}</Divider>
        </>
      )}
      <Form className="gap-3" onSubmit={submit}>
        <h3 className="text-title">{t(texts.start.withEmail)}</h3>
        <EmailField registration={registration} />
        <InviteField registration={registration} />
        <Button type="submit" size="lg" className="mt-1">
          {t(texts.start.continue)}
        </Button>
      </Form>
      {footer}
    </CardStep>
  );
}
