/*
 * Runs the sign-up by mailed code for the method screen and the code screen. send mails the code,
 * notes in sessionStore whether biometrics are to be bound afterwards, and opens the code screen.
 * verify then signs in with the typed code, binds if that note is there, and finishes the
 * registration. The note, not the last button pressed, decides about binding and about what resend
 * repeats.
 */
import type { User } from "@supabase/supabase-js";
import { useState } from "react";
import { toast } from "sonner";
import { useCountdown } from "@/core/async/useCountdown";
import { useExclusive } from "@/core/async/useExclusive";
import { holdSignUp } from "@/core/auth/signUpUnderWay";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { sessionStore } from "@/platform/deviceStore";
import { isBiometricSupported } from "../biometric/availability";
import { bindBiometric } from "../biometric/biometric";
import { tellBound } from "../biometric/tellBound";
import { signInByCode } from "../verification/api";
import { MAIL_COOLDOWN_SECONDS } from "../verification/useMailResend";
import { keepInviteCode } from "./inviteCode";
import { MEMBER_KEY, mailCode, PENDING_BIND_KEY } from "./mailCode";
import { noteMissedRegistration } from "./missedRegistration";
import { texts } from "./texts";
import type { Registration } from "./useRegistration";

type CodeKind = "biometric" | "otp";

export type EmailCode = ReturnType<typeof useEmailCode>;

const isBindingPending = () => sessionStore.get(PENDING_BIND_KEY) === "1";

/**
 * The limit between confirming the address and the last sign-in for an account to count as new.
 * With 300 ms between them it is new, with a day it is not. A missing time parses to NaN, and the
 * comparison is then false.
 */
const OPENING_MS = 5000;
const HINT_MS = 20_000;

/** Whether this sign-in has opened the account: the service tells nobody before. */
const isNew = ({ email_confirmed_at, last_sign_in_at }: User) =>
  Date.parse(last_sign_in_at ?? "") - Date.parse(email_confirmed_at ?? "") < OPENING_MS;

/** Signing up with a code from the mailbox, with or without binding biometrics afterwards. */
export function useEmailCode({ email, inviteCode, show, finishVerified }: Registration) {
  const t = useText();
  const [code, setCode] = useState("");
  const [lastKind, setLastKind] = useState<CodeKind>("otp");
  // The cooldown belongs to this address. After a change of address, a code is mailed at once even
  // with seconds left.
  const [mailedTo, setMailedTo] = useState<string | null>(null);
  const countdown = useCountdown();
  const [sending, runSending] = useExclusive();
  const [verifying, runVerifying] = useExclusive();

  const send = (chosen: CodeKind) =>
    runSending(async () => {
      setLastKind(chosen);
      const binds = chosen === "biometric" && isBiometricSupported();
      if (chosen === "biometric" && !binds) {
        toast.error(t(texts.code.unsupported), { description: t(texts.code.switching) });
      }
      keepInviteCode(inviteCode);
      // Within the minute a second mail would be refused, and the first one's code serves either way.
      const justMailed = email === mailedTo && countdown.secondsLeft > 0;
      if (!justMailed) {
        // A failed mail ends here: the screen stays, no cooldown starts and the typed digits are
        // kept.
        if (!(await mailCode(email))) return;
        setMailedTo(email);
        countdown.start(MAIL_COOLDOWN_SECONDS);
        setCode("");
      }

      // The mark has to be removed too, or an earlier biometric choice would still bind after a
      // switch to the plain code.
      if (binds) sessionStore.set(PENDING_BIND_KEY, "1");
      else sessionStore.remove(PENDING_BIND_KEY);
      show("verify_otp_code");
    });

  /** A failure here never stops the sign-up. */
  async function bind(user: User | null) {
    // Removed before the attempt, so a failed binding is not tried again by a later code.
    sessionStore.remove(PENDING_BIND_KEY);
    show("webauthn_pending");
    if (!user) console.warn("[accounts/register] the passkey was not bound");
    if (user && (await bindBiometric(user))) await tellBound(user.id, t(texts.code.bound));
    else toast(t(texts.code.bindLater));
  }

  async function signUpByCode() {
    if (!/^\d{6}$/.test(code)) return toast.error(t(texts.code.incomplete));
    const { data, error } = await signInByCode({ email }, code);
    if (error) return toast.error(t(texts.code.failed), { description: explainFailure(error) });
    if (data.user) noteMissedRegistration(data.user.id);
    // Binding comes before finishing, because finishVerified changes to the welcome screen.
    if (isBindingPending()) await bind(data.user);
    await finishVerified();
    // People have several addresses, and would take their chats and money for lost.
    if (sessionStore.get(MEMBER_KEY) === email && data.user && isNew(data.user))
      toast(t(texts.code.newAccount), { description: t(texts.code.otherAddress), duration: HINT_MS });
    sessionStore.remove(MEMBER_KEY);
  }

  return {
    code,
    setCode,
    /** The kind that is being sent, or null. */
    sending: sending ? lastKind : null,
    send,
    cooldown: countdown.secondsLeft,
    resend: () => send(isBindingPending() ? "biometric" : "otp"),
    verifying,
    // The hold is taken as soon as signUpByCode reaches its first await, so before the sign-in is
    // answered. Its release runs after success, a rejected code or a thrown error alike.
    verify: () => runVerifying(() => signUpByCode().finally(holdSignUp())),
  };
}
