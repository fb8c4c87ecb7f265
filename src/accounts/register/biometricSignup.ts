import type { Session } from "@supabase/supabase-js";
import { signOutLocal } from "@/core/auth/signOutLocal";
import { explainFailure } from "@/core/backend/explainFailure";
import { bindBiometric, canBind } from "../biometric/biometric";
import { unboundSignUp } from "../biometric/deviceBinding";
import { syntheticEmailOf } from "../identifier/syntheticEmail";
import { signInWithPassword } from "../login/api";
import { changePassword } from "../recovery/api";
import { explainUnsent } from "../verification/sentCodes";
import { signUp } from "./api";
import { keepInviteCode, pendingInviteCode } from "./inviteCode";
import { noteMissedRegistration } from "./missedRegistration";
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

/** `held` is that of an earlier attempt, whose request may still be under way. */
async function create(email: string, applicant: Applicant, held: string | null): Promise<Opened | Refusal> {
  const { typedPassword } = applicant;
  const password = typedPassword || held || randomPassword();
  // Nothing else would open the account, and its number would be taken on every other device.
  if (!(await canBind())) return { status: "not_bound" };
  try {
    await (typedPassword ? unboundSignUp.forget(email) : unboundSignUp.keep(email, password));
  } catch (error) {
    // Nor could it keep the binding.
    console.warn("[accounts/register] the device keeps no password:", error);
    return { status: "not_bound" };
  }
  const { session, error, taken } = await signUp(email, password, {
    display_name: applicant.displayName || undefined,
    signup_method: "biometric",
    recovery_contact: applicant.contact,
    recovery_contact_type: applicant.contactKind,
    password_set_by_user: typedPassword !== "",
  });
  if (taken) {
    // Perhaps by its owner, who has typed the account's password.
    const { data } = await signInWithPassword(email, password);
    return data.session ? { status: "opened", session: data.session, password } : { status: "taken" };
  }
  const unsent = explainUnsent(error, email);
  if (unsent) return { status: "failed", message: unsent };
  return session ? { status: "opened", session, password } : { status: "no_session" };
}

/** Goes on with an earlier attempt. Null if that made no account, or it has another password by now. */
async function reopen(
  email: string,
  password: string,
  typedPassword: string,
): Promise<Opened | Refusal | null> {
  const { data, error } = await signInWithPassword(email, password);
  if (error?.code === "invalid_credentials") return null;
  if (error) return { status: "failed", message: explainFailure(error) };
  if (!typedPassword) return { status: "opened", session: data.session, password };

  const change = await changePassword(typedPassword);
  if (!change.error) {
    await unboundSignUp.forget(email);
    return { status: "opened", session: data.session, password: typedPassword };
  }
  await signOutKeepingInvite();
  return { status: "failed", message: explainFailure(change.error) };
}

export async function signUpWithBiometric(applicant: Applicant): Promise<{ status: "bound" } | Refusal> {
  const { contactKind, contact, typedPassword } = applicant;
  const loginEmail = contactKind === "email" ? contact.toLowerCase() : syntheticEmailOf(contact);
  const held = await unboundSignUp.read(loginEmail);
  const account =
    (held && (await reopen(loginEmail, held, typedPassword))) || (await create(loginEmail, applicant, held));
  if (account.status === "taken" || account.status === "no_session") await unboundSignUp.forget(loginEmail);
  if (account.status !== "opened") return account;

  const { session, password } = account;
  noteMissedRegistration(session.user.id);
  if (await bindBiometric(session.user, { loginEmail, password })) return { status: "bound" };
  await signOutKeepingInvite();
  return { status: "not_bound" };
}

async function signOutKeepingInvite() {
  const code = pendingInviteCode();
  await signOutLocal();
  keepInviteCode(code);
}
