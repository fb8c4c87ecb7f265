import * as z from "zod/mini";
import { secretStore } from "@/platform/secretStore";
import { parseJson } from "@/platform/text/parseJson";
import { type BoundAccount, boundAccounts, isBoundHere, keepBoundAccounts } from "./availability";

// A device may have several users. Each account has a binding and a remembered sign-in of its own.

const secretOf = (userId: string) => `zumi-remembered-sign-in.${userId}`;

const signInToRemember = z.object({ loginEmail: z.string(), password: z.string() });
export type SignInToRemember = z.infer<typeof signInToRemember>;

export async function readRememberedSignIn(userId: string) {
  return parseJson(await secretStore.get(secretOf(userId)).catch(() => null), signInToRemember);
}

export const forgetSignIn = (userId: string) => secretStore.remove(secretOf(userId)).catch(() => {});

const rememberSignIn = (userId: string, signIn: SignInToRemember) =>
  secretStore.set(secretOf(userId), JSON.stringify(signIn));

const signUpSecretOf = (loginEmail: string) => `zumi-unbound-sign-up.${loginEmail}`;

/**
 * The password that a one-tap sign-up made, from before the account exists until the device is bound. Nothing else may open
 * the account, and a phone can drop the page at any moment, such as while its user sets up their fingerprint. Until then,
 * whoever names the account at a sign-up on this device gets in, so none is kept where there is another way.
 */
export const unboundSignUp = {
  read: (loginEmail: string) => secretStore.get(signUpSecretOf(loginEmail)).catch(() => null),
  keep: (loginEmail: string, password: string) => secretStore.set(signUpSecretOf(loginEmail), password),
  forget: (loginEmail: string) => secretStore.remove(signUpSecretOf(loginEmail)).catch(() => {}),
};

const othersThan = (userId: string) => boundAccounts().filter((account) => account.userId !== userId);

/** Rejects when the device can't keep it: after a one-tap sign-up, this is the only copy of a random password. */
export async function bindDevice(account: BoundAccount, signIn: SignInToRemember | null) {
  const { userId } = account;
  await (signIn ? rememberSignIn(userId, signIn) : forgetSignIn(userId));
  keepBoundAccounts([account, ...othersThan(userId)]);
  if (!isBoundHere(userId)) throw new Error("The device store is full");
  await unboundSignUp.forget(account.userEmail);
}

/**
 * A binding made while signed in never sees the password, and a change of password outdates the one that is
 * kept. The next sign-in with it puts the biometric sign-in right.
 */
export async function learnPassword(userId: string, signIn: SignInToRemember) {
  if (isBoundHere(userId)) await rememberSignIn(userId, signIn);
}

export async function unbindDevice(userId: string) {
  keepBoundAccounts(othersThan(userId));
  await forgetSignIn(userId);
}
