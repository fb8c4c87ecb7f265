import { isSyntheticEmail, syntheticEmailOf } from "../identifier/syntheticEmail";
import { isRandomPassword } from "../register/signupRules";
import type { SignInToRemember } from "./deviceBinding";

const MOST_BYTES = 64;

/**
 * The sign-in of a one-tap sign-up, as its passkey itself keeps it. Browsers delete what pages store, Safari after a week
 * without a visit, but no passkeys. Where there is only a phone number, nothing else opens the account.
 */
export const passkeySignIn = {
  write(signIn: SignInToRemember | null): string | null {
    if (!signIn || !isRandomPassword(signIn.password)) return null;
    const { loginEmail, password } = signIn;
    const kept = `${isSyntheticEmail(loginEmail) ? loginEmail.replace(/@.*/, "") : loginEmail} ${password}`;
    return new TextEncoder().encode(kept).length <= MOST_BYTES ? kept : null;
  },
  read(kept: string): SignInToRemember | null {
    const [contact = "", password] = kept.split(" ");
    return password
      ? { loginEmail: contact.includes("@") ? contact : syntheticEmailOf(contact), password }
      : null;
  },
};
