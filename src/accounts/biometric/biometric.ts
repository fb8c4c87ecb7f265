import type { User } from "@supabase/supabase-js";
import type { Credential } from "@/core/auth/biometricCredential";
import { currentSession } from "@/core/auth/session";
import { signOutLocal } from "@/core/auth/signOutLocal";
import { isSyntheticEmail } from "@/core/identity/isSyntheticEmail";
import { settings } from "@/core/settings";
import { hasEnrolledBiometrics, passesBiometricPrompt } from "@/platform/native/biometricPrompt";
import { isNative } from "@/platform/native/bridge";
import { signInWithPassword } from "../login/api";
import { fetchCredential, fetchSignedInUser, issueSignIn, removeCredential, saveCredential } from "./api";
import { boundAccounts } from "./availability";
import {
  bindDevice,
  forgetSignIn,
  readRememberedSignIn,
  type SignInToRemember,
  unbindDevice,
  unboundSignUp,
} from "./deviceBinding";
import { passkeySignIn } from "./passkeySignIn";
import { assertCredential, createCredential, hasAuthenticator, pickCredential } from "./webAuthn";
import { askWhose } from "./whose";

// The biometric check happens on the device alone. It opens the remembered sign-in, and the backend's
// ordinary password sign-in does the rest. None of the operations rejects.

async function enrolOnPhone(userId: string): Promise<Credential | null> {
  if (!(await hasEnrolledBiometrics())) {
    console.warn("[accounts/biometric] the device has no biometrics");
    return null;
  }
  if (!(await passesBiometricPrompt("Bind biometric login"))) {
    console.warn("[accounts/biometric] the binding was cancelled");
    return null;
  }
  return { credentialId: `native:${userId}` };
}

/**
 * What was used or forgotten since the app was opened, and is not kept. Whoever turns biometrics on now may have no other
 * way in: a session that is no longer new gets no new one, and a new one would lock out the account's phone.
 */
const unkept = new Map<string, SignInToRemember>();

/**
 * The passkey that its user has just picked, where only a mailed code opens the account. The device is bound with it
 * afterwards: one more for each time that the browser has forgotten them would fill the list to pick from.
 */
let picked: { loginEmail: string; credential: Credential } | null = null;

function takePicked(loginEmail: string) {
  const credential = picked?.loginEmail === loginEmail ? picked.credential : null;
  picked = null;
  return credential;
}

/** The one that the device knows already. */
async function findSignIn(userId: string, loginEmail: string) {
  const known = (await readRememberedSignIn(userId)) ?? unkept.get(userId);
  if (known) return known;
  // Where mail arrives, a mailed code may have ended it since.
  const password = isSyntheticEmail(loginEmail) && (await unboundSignUp.read(loginEmail));
  return password ? { loginEmail, password } : null;
}

/** Whether this device has a way to know its user: a browser may offer passkeys on a computer without a reader. */
export const canBind = () => (isNative() ? hasEnrolledBiometrics() : hasAuthenticator());

/** Ties the signed-in account to this device, which remembers how to sign in to it. */
export async function bindBiometric(
  { id: userId, email: address, phone }: Pick<User, "id" | "email" | "phone">,
  signIn?: SignInToRemember,
): Promise<boolean> {
  // An account that was opened by text has no address, and its user knows it by the number.
  const email = address || `${phone || userId}@${settings.phoneEmailDomain}`;
  const native = isNative();
  try {
    const held = signIn ?? (await findSignIn(userId, email));
    const credential = native
      ? await enrolOnPhone(userId)
      : (takePicked(email) ?? (await createCredential(email, passkeySignIn.write(email, held?.password))));
    if (!credential) return false;
    const known = held ?? (await issueSignIn());

    const { error } = await saveCredential({
      ...credential,
      userId,
      ...(native && { native }),
      createdAt: Date.now(),
    });
    if (error) {
      console.warn("[accounts/biometric] the credential was not saved:", error);
      return false;
    }
    await bindDevice({ ...credential, userEmail: email, userId }, known);
    return true;
  } catch (error) {
    console.warn("[accounts/biometric] the passkey was not registered:", error);
    return false;
  }
}

async function passesOnPhone(): Promise<boolean> {
  return (await hasEnrolledBiometrics()) && passesBiometricPrompt("Sign in with biometrics");
}

async function passes(credential: Credential | null): Promise<boolean> {
  if (isNative()) return passesOnPhone();
  if (!credential) return false;
  await assertCredential(credential);
  return true;
}

async function confirm(user: User): Promise<User | null> {
  // The profile holds that of the device which was bound last.
  const ownHere = boundAccounts().find(({ userId }) => userId === user.id);
  return (await passes(ownHere ?? (isNative() ? null : await fetchCredential(user.id)))) ? user : null;
}

/** Gives the signed-in user a new session, since an older one sets no password. False if they or the device fail. */
export async function signInAnew(user: User): Promise<boolean> {
  try {
    const remembered = await readRememberedSignIn(user.id);
    if (!remembered || !(await confirm(user))) return false;
    return (await signInWithPassword(remembered.loginEmail, remembered.password)).error === null;
  } catch (error) {
    console.warn("[accounts/biometric] the user was not signed in anew:", error);
    return false;
  }
}

/** In a browser that has lost what it remembered, or never knew it. */
async function signInByPasskey(onLocked?: (email: string) => void): Promise<User | null> {
  // Without a reader, some browsers wait a minute for a security key.
  if (!(await canBind())) return null;
  const { kept, credential, isOfThisDevice } = await pickCredential();
  const { loginEmail, password } = passkeySignIn.read(kept);
  const { data, error } = password ? await signInWithPassword(loginEmail, password) : {};
  // What follows would bind the computer to which a phone is held out.
  const isLocked = !password || error?.code === "invalid_credentials";
  if (isLocked && isOfThisDevice) {
    picked = { loginEmail, credential };
    onLocked?.(loginEmail);
  }
  const user = data?.user;
  if (!user || !password) return null;
  const signIn = { loginEmail, password };
  if (!(await fetchCredential(user.id))) {
    // Its user has turned biometrics off.
    await signOutLocal();
    return null;
  }
  // The computer may be anybody's. It asks for the phone again next time.
  if (isOfThisDevice) await bindDevice({ ...credential, userEmail: loginEmail, userId: user.id }, signIn);
  else unkept.set(user.id, signIn);
  return user;
}

async function signInToBound(onLocked?: (email: string) => void): Promise<User | null> {
  if (boundAccounts().length === 0 && !isNative()) return signInByPasskey(onLocked);
  const account = await askWhose(boundAccounts());
  if (!account) return null;
  const { userId, userEmail } = account;
  const remembered = await readRememberedSignIn(userId);
  // A browser may lose only that, as on a full device. Nothing else would open this account.
  if (!remembered && !isNative() && userEmail.endsWith(`@${settings.syntheticEmailDomain}`))
    return signInByPasskey(onLocked);
  // No check is asked for that could not lead anywhere.
  if (remembered) {
    if (!(await passes(account))) return null;
    const { data, error } = await signInWithPassword(remembered.loginEmail, remembered.password);
    if (data.user) return data.user;
    console.warn("[accounts/biometric] the remembered password did not sign in:", error);
    if (error?.code !== "invalid_credentials") return null;
    await forgetSignIn(userId);
  }
  onLocked?.(userEmail);
  return null;
}

/**
 * Signs a bound account in, or `another` that has its passkey. With a session it only confirms the user and signs in nobody.
 * `onLocked` gets the address of an account whose password this device does not know, or no longer.
 */
export async function signInWithBiometric(
  onLocked?: (email: string) => void,
  another = false,
): Promise<{ userEmail: string; userId: string } | null> {
  try {
    const sessionUser = (await currentSession())?.user;
    const signInToOne = () => (another ? signInByPasskey(onLocked) : signInToBound(onLocked));
    const user = await (sessionUser ? confirm(sessionUser) : signInToOne());
    return user && { userEmail: user.email ?? "", userId: user.id };
  } catch (error) {
    console.warn("[accounts/biometric] the passkey was not verified:", error);
    return null;
  }
}

/** The device is left as it was unless the account's record is really gone. */
export async function unbindBiometric(): Promise<boolean> {
  try {
    const user = await fetchSignedInUser();
    if (!user || (await removeCredential(user.id)).error) return false;
    const signIn = await readRememberedSignIn(user.id);
    if (signIn) unkept.set(user.id, signIn);
    await unbindDevice(user.id);
    return true;
  } catch {
    return false;
  }
}
