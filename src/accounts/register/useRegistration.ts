import { useRef, useState } from "react";
import { toast } from "sonner";
import { delay } from "@/core/async/delay";
import { currentSession } from "@/core/auth/session";
import { holdSignUp } from "@/core/auth/signUpUnderWay";
import { renewServerState } from "@/core/backend/queryClient";
import { useText } from "@/core/language/useText";
import { plainIdentifier } from "../../../supabase/functions/_shared/catalogues/plainDigits";
import { refreshSession } from "./api";
import { forgetInviteCode, pendingInviteCode } from "./inviteCode";
import { keepMailStep, storedMailStep } from "./mailStep";
import { registerAccount } from "./registerAccount";
import type { ContactKind } from "./signupRules";
import { texts } from "./texts";

const WELCOME_MS = 800;

type Screen =
  | "enter_email"
  | "bio_register_form"
  | "auth_method_select"
  | "verify_otp_code"
  | "webauthn_pending"
  | "form"
  | "verify_pending"
  | "verified_elsewhere"
  | "just_verified";

/** What has been typed. It outlasts a change of screen. */
interface Draft {
  email: string;
  password: string;
  displayName: string;
  inviteCode: string;
  contactKind: ContactKind;
  contact: string;
  optionalPassword: string;
}

export type Registration = ReturnType<typeof useRegistration>;

async function registerSignedInUser(inviteCode: string) {
  try {
    await refreshSession();
    const session = await currentSession();
    if (session) await registerAccount(session.user, inviteCode);
  } catch (error) {
    console.warn("[accounts/register] the referral was not bound:", error);
  }
}

/** What the screens of one registration card share. */
export function useRegistration(initialRefCode: string | undefined) {
  const t = useText();
  const [mailStep] = useState(storedMailStep);
  const [screen, setScreen] = useState<Screen>(mailStep?.screen ?? "enter_email");
  const finished = useRef(false);
  const [draft, setDraft] = useState<Draft>(() => ({
    email: mailStep?.email ?? "",
    password: "",
    displayName: "",
    inviteCode: pendingInviteCode(),
    contactKind: "email",
    contact: "",
    optionalPassword: "",
  }));
  const email = plainIdentifier(draft.email);
  const inviteCode = initialRefCode || draft.inviteCode;

  function edit(changes: Partial<Draft>) {
    // Whoever empties the field that names an inviter wants none. Elsewhere, an empty code leaves the waiting one in place.
    if (changes.inviteCode === "") forgetInviteCode();
    setDraft((current) => ({ ...current, ...changes }));
  }

  function show(next: Screen) {
    keepMailStep(next, email);
    setScreen(next);
  }

  /** Every way ends here. The card's host then goes on, perhaps to a page that the visitor was in the middle of. */
  async function finish() {
    if (finished.current) return;
    finished.current = true;
    const release = holdSignUp();
    show("just_verified");
    await Promise.all([registerSignedInUser(inviteCode), delay(WELCOME_MS)]);
    // The account has its first chat by now, and what was said to My AI as a guest.
    renewServerState();
    release();
  }

  /** For the ways that prove the address: a mailed code or link. */
  function finishVerified() {
    if (!finished.current) toast.success(t(texts.verified));
    return finish();
  }

  return {
    screen,
    show,
    draft,
    edit,
    /** The props that tie a text input to the draft. */
    field: (name: Exclude<keyof Draft, "contactKind">) => ({
      value: draft[name],
      onChange: (event: { target: { value: string } }) => edit({ [name]: event.target.value }),
    }),
    email,
    inviteCode,
    asksForInviteCode: !initialRefCode,
    finish,
    finishVerified,
  };
}
