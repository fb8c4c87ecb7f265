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

const othersThan = (userId: string) => boundAccounts().filter((account) => account.userId !== userId);

/** Rejects when the password cannot be kept: after a one-tap sign-up this is the only copy of a random one. */
export async function bindDevice(account: BoundAccount, signIn: SignInToRemember | null) {
  const { userId } = account;
  await (signIn ? rememberSignIn(userId, signIn) : forgetSignIn(userId));
  keepBoundAccounts([account, ...othersThan(userId)]);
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
