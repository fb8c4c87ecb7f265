import { contactIn, syntheticEmailOf } from "../identifier/syntheticEmail";
import { isRandomPassword } from "../register/signupRules";

export const MOST_KEPT_BYTES = 64;
const fits = (text: string) => new TextEncoder().encode(text).length <= MOST_KEPT_BYTES;

/**
 * What a passkey itself keeps of its account. Browsers delete what pages store, Safari after a week without a visit, but no
 * passkeys. After a one-tap sign-up it keeps the password too: where there is only a phone number, nothing else opens the
 * account. Of any other account it keeps the address, to which a code can be mailed.
 */
export const passkeySignIn = {
  write(loginEmail: string, password = ""): string {
    const contact = contactIn(loginEmail);
    const kept = [`${contact} ${isRandomPassword(password) ? password : ""}`, `${contact} `].find(fits);
    return kept ?? " ";
  },
  read(kept: string): { loginEmail: string; password?: string } {
    const [contact = "", password] = kept.split(" ");
    return { loginEmail: contact.includes("@") ? contact : syntheticEmailOf(contact), password };
  },
};
