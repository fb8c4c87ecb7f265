import { settings } from "@/core/settings";
import { digitsOf, withoutPunctuation } from "../../../supabase/functions/_shared/catalogues/plainDigits";

/** The login address of a biometric sign-up that gave only a phone number. */
export function syntheticEmailOf(phone: string): string {
  return `${digitsOf(withoutPunctuation(phone))}@${settings.syntheticEmailDomain}`;
}

/** Whether the address only serves to sign in: no mail reaches it. */
export function isSyntheticEmail(address: string): boolean {
  return [settings.syntheticEmailDomain, settings.phoneEmailDomain].some((domain) =>
    address.endsWith(`@${domain}`),
  );
}
