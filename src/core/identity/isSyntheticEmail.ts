import { settings } from "../settings";

/** Whether the address only serves to sign in: no mail reaches it. */
export function isSyntheticEmail(address: string): boolean {
  return [settings.syntheticEmailDomain, settings.phoneEmailDomain].some((domain) =>
    address.endsWith(`@${domain}`),
  );
}
