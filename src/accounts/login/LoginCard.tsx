/*
 * Offers the ways to sign in: biometrics where the device supports them, or an identifier with a
 * password, beside disabled buttons for providers still to come. LoginCard holds the typed values,
 * while useSignIn supplies the sign-in actions and their busy flags and is given callbacks for
 * success, for switching to registration and for a number. Such a number is kept in numberToText
 * and opens BindAccountDialog. The card works both on a page and in a dialog, which inDialog tells
 * apart.
 */
import { LockKeyhole, Sparkles, UserRound } from "lucide-react";
import { lazy, useState } from "react";
import { useText } from "@/core/language/useText";
import { EmojiText } from "@/core/shell/EmojiText";
import { OnDemand } from "@/core/shell/OnDemand";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Badge } from "@/ui/content/Badge";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { PasswordInput } from "@/ui/forms/PasswordInput";
import { isBiometricSupported } from "../biometric/availability";
import { CardStep, Divider, SwitchLine } from "../frame/CardStep";
import { texts } from "./texts";
import { useSignIn } from "./useSignIn";

/**
 * React.lazy expects a module with a default export, so the named one is wrapped as such. The
 * dynamic import puts off loading the dialog until it is first rendered.
 */
const BindAccountDialog = lazy(async () => ({
  default: (await import("../phoneSignIn/BindAccountDialog")).BindAccountDialog,
}));

interface LoginCardProps {
  /** The dialog has the heading, and stands over a page that a link would leave. */
  inDialog?: boolean;
  onBack?: () => void;
  onSwitchToRegister: () => void;
  /**
   * Called by the AI recovery button and, in a dialog, by the forgotten-password button too.
   */
  onAskAIRecover: () => void;
  /**
   * Goes to useSignIn and also to BindAccountDialog as onBound, so binding an account ends the
   * same way as signing in directly.
   */
  onSuccess: () => void;
}

export function LoginCard({
  inDialog,
  onBack,
  onSwitchToRegister,
  onAskAIRecover,
  onSuccess,
}: LoginCardProps) {
  const t = useText();
  const [identifier, setIdentifier] = useState("");
  const [password, setPassword] = useState("");
  // Null alone keeps the dialog closed; a string opens it and is passed on as the known number.
  const [numberToText, setNumberToText] = useState<string | null>(null);
  // The state setter itself is the third callback, so the hook can open the dialog without knowing
  // about it.
  const signIn = useSignIn(onSuccess, onSwitchToRegister, setNumberToText);
  // Serves the dialog's onOpenChange and OnDemand's onFail. The dialog is mounted already open, so
  // the argument of onOpenChange can be ignored and any change taken as closing. Setting null
  // unmounts the dialog, which drops its state.
  const closeText = () => setNumberToText(null);

  // Biometrics and password have separate busy flags, so the spinner appears on the button that
  // was used. Outside a dialog the forgotten-password control is a link to its own page; inside
  // one it calls onAskAIRecover instead. Capitalising and spell checking are off for the
  // identifier, because a phone keyboard could otherwise alter what is typed.
  return (
    <CardStep title={inDialog ? undefined : t(texts.signIn)} onBack={onBack}>
      {isBiometricSupported() && (
        <Button
          variant="soft"
          size="lg"
          loading={signIn.biometricBusy}
          onClick={() => signIn.withBiometric()}
        >
          <EmojiText>{t(texts.biometric)}</EmojiText>
        </Button>
      )}
      <PlannedProviders />
      <Divider>{t(texts.orEmail)}</Divider>

      <Form className="gap-3" onSubmit={() => signIn.withPassword(identifier, password)}>
        <Input
          required
          icon={UserRound}
          autoComplete="username"
          autoCapitalize="none"
          spellCheck={false}
          aria-label={t(texts.identifier)}
          placeholder={t(texts.identifier)}
          value={identifier}
          onChange={(event) => setIdentifier(event.target.value)}
        />
        <PasswordInput
          required
          icon={LockKeyhole}
          aria-label={t(texts.password)}
          placeholder={t(texts.password)}
          value={password}
          onChange={(event) => setPassword(event.target.value)}
        />
        {inDialog ? (
          <Button variant="link" size="sm" className="mb-1 self-end" onClick={onAskAIRecover}>
            {t(texts.forgot)}
          </Button>
        ) : (
          <ButtonLink to="/home/me/forgot" variant="link" size="sm" className="mb-1 self-end">
            {t(texts.forgot)}
          </ButtonLink>
        )}
        <Button type="submit" size="lg" loading={signIn.passwordBusy}>
          {t(texts.signIn)}
        </Button>
        <Button
          variant="outline"
          size="sm"
          icon={Sparkles}
          className="min-h-11 border-dashed text-muted"
          onClick={onAskAIRecover}
        >
          {t(texts.aiRecover)}
        </Button>
      </Form>

      <OnDemand onFail={closeText}>
        {numberToText !== null && (
          <BindAccountDialog open known={numberToText} onOpenChange={closeText} onBound={onSuccess} />
        )}
      </OnDemand>
      <SwitchLine question={t(texts.noAccount)} action={t(texts.signUp)} onClick={onSwitchToRegister} />
    </CardStep>
  );
}

/**
 * The name serves only as React key, and the label is what is shown. A label can be an element or
 * plain text; the one with an emoji is wrapped in EmojiText.
 */
const PLANNED_PROVIDERS = [
  { name: "apple", label: <EmojiText>🍎 Apple</EmojiText> },
  { name: "google", label: "G Google" },
];

/**
 * These buttons only announce what is planned: they are disabled and have no click handler. A
 * provider that becomes available needs both changed, and its "soon" badge and title removed.
 */
function PlannedProviders() {
  const t = useText();
  return (
    <div className="grid grid-cols-2 gap-x-3 gap-y-2.5">
      <p className="col-span-2 text-center text-muted text-xs">
        <EmojiText>{`🚀 ${t(texts.providers)}`}</EmojiText>
      </p>
      {PLANNED_PROVIDERS.map(({ name, label }) => (
        <button
          key={name}
          type="button"
          disabled
          title={t(texts.comingSoon)}
          className="flex min-h-11 cursor-not-allowed flex-wrap items-center justify-center gap-x-2 rounded-control border font-medium text-sm text-subtle"
        >
          {label}
          <Badge variant="secondary" className="px-1.5 py-0 font-medium text-2xs">
            {t(texts.soon)}
          </Badge>
        </button>
      ))}
    </div>
  );
}
