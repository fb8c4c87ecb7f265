import { settings } from "@/core/settings";
import { digitsOf, withoutPunctuation } from "../../../supabase/functions/_shared/catalogues/plainDigits";

/** The login address of a biometric sign-up that gave only a phone number. */
export function syntheticEmailOf(phone: string): string {
  return `${digitsOf(withoutPunctuation(phone))}@${settings.syntheticEmailDomain}`;
}

/** What its user has given of a login address: the phone number of a made-up one, or else all of it. */
export const contactIn = (loginEmail: string) => loginEmail.replace(`@${settings.syntheticEmailDomain}`, "");
