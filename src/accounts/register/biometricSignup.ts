import type { Session } from "@supabase/supabase-js";
import { signOutLocal } from "@/core/auth/signOutLocal";
import { explainFailure } from "@/core/backend/explainFailure";
import { bindBiometric } from "../biometric/biometric";
import { syntheticEmailOf } from "../identifier/syntheticEmail";
import { signInWithPassword } from "../login/api";
import { changePassword } from "../recovery/api";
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

type Refusal = { status: "taken" | "no_session" | "not_bound" } | { status: "failed"; message: string };
type Opened = { status: "opened"; session: Session; password: string };

/**
 * The one-tap sign-up of one open card. An account whose binding failed exists all the same, so its
 * password is held here for the retry.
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
    if (error) return { status: "failed", message: explainFailure(error) };
    return session ? { status: "opened", session, password } : { status: "no_session" };
  }

  async function reopen(email: string, password: string, typedPassword: string): Promise<Opened | Refusal> {
    const { data, error } = await signInWithPassword(email, password);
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
    const held = unboundPasswords.get(loginEmail);
    const account = held
      ? await reopen(loginEmail, held, typedPassword)
      : await create(loginEmail, applicant);
    if (account.status !== "opened") return account;

    const { session, password } = account;
    if (await bindBiometric(session.user, { loginEmail, password })) return { status: "bound" };
    unboundPasswords.set(loginEmail, password);
    await signOutKeepingInvite();
    return { status: "not_bound" };
  };
}

async function signOutKeepingInvite() {
  const code = pendingInviteCode();
  await signOutLocal();
  keepInviteCode(code);
}
