import type { Session } from "@supabase/supabase-js";
import { signOutLocal } from "@/core/auth/signOutLocal";
import { explainFailure } from "@/core/backend/explainFailure";
import { secretStore } from "@/platform/secretStore";
import { bindBiometric } from "../biometric/biometric";
import { syntheticEmailOf } from "../identifier/syntheticEmail";
import { signInWithPassword } from "../login/api";
import { changePassword } from "../recovery/api";
import { wasJustSent } from "../verification/api";
import { signUp } from "./api";
import { keepInviteCode, pendingInviteCode } from "./inviteCode";
import { type ContactKind, randomPassword } from "./signupRules";

interface Applicant {
  contactKind: ContactKind;
  contact: string;
  /** Empty when the user leaves the password to the device. */
  typedPassword: string;
  displayName: string;
}

/** `no_session`: a sign-up with the same address waits for its mail, which has gone out again. */
type Refusal = { status: "taken" | "no_session" | "not_bound" } | { status: "failed"; message: string };
type Opened = { status: "opened"; session: Session; password: string };

const secretOf = (loginEmail: string) => `zumi-unbound-sign-up.${loginEmail}`;

/**
 * The one-tap sign-up of one open card. An account whose binding failed exists all the same, so its password is held for
 * the retry. A phone may drop the page while its user sets up their fingerprint, so the device keeps it too, if it can.
 */
export function createBiometricSignup() {
  const unboundPasswords = new Map<string, string>();
  const madePassword = randomPassword();

  async function create(email: string, applicant: Applicant): Promise<Opened | Refusal> {
    const password = applicant.typedPassword || madePassword;
    const { session, error, taken } = await signUp(email, password, {
      display_name: applicant.displayName || undefined,
      signup_method: "biometric",
      recovery_contact: applicant.contact,
      recovery_contact_type: applicant.contactKind,
      password_set_by_user: applicant.typedPassword !== "",
    });
    if (taken) {
      // Perhaps by an earlier attempt, whose reply was lost.
      const { data } = await signInWithPassword(email, password);
      return data.session ? { status: "opened", session: data.session, password } : { status: "taken" };
    }
    if (error && !wasJustSent(error)) return { status: "failed", message: explainFailure(error) };
    return session ? { status: "opened", session, password } : { status: "no_session" };
  }

  /** Null once the account has another password. */
  async function reopen(
    email: string,
    password: string,
    typedPassword: string,
  ): Promise<Opened | Refusal | null> {
    const { data, error } = await signInWithPassword(email, password);
    if (error?.code === "invalid_credentials") return null;
    if (error) return { status: "failed", message: explainFailure(error) };
    if (!typedPassword || typedPassword === password)
      return { status: "opened", session: data.session, password };

    const change = await changePassword(typedPassword);
    if (!change.error) return { status: "opened", session: data.session, password: typedPassword };
    await signOutKeepingInvite();
    return { status: "failed", message: explainFailure(change.error) };
  }

  return async (applicant: Applicant): Promise<{ status: "bound" } | Refusal> => {
    const { contactKind, contact, typedPassword } = applicant;
    const loginEmail = contactKind === "email" ? contact.toLowerCase() : syntheticEmailOf(contact);
    const secret = secretOf(loginEmail);
    const held = unboundPasswords.get(loginEmail) ?? (await secretStore.get(secret).catch(() => null));
    const account =
      (held && (await reopen(loginEmail, held, typedPassword))) || (await create(loginEmail, applicant));
    if (account.status !== "opened") return account;

    const { session, password } = account;
    if (await bindBiometric(session.user, { loginEmail, password })) {
      await secretStore.remove(secret).catch(() => {});
      return { status: "bound" };
    }
    unboundPasswords.set(loginEmail, password);
    await secretStore.set(secret, password).catch(() => {});
    await signOutKeepingInvite();
    return { status: "not_bound" };
  };
}

async function signOutKeepingInvite() {
  const code = pendingInviteCode();
  await signOutLocal();
  keepInviteCode(code);
}
