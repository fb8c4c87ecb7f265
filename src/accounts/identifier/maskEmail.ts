/** "alice@example.com" becomes "al***@example.com". */
export function maskEmail(address: string): string {
  const [local, domain] = address.split("@");
  if (!local || !domain) return address;
  return `${local.slice(0, 2)}${"*".repeat(Math.max(1, local.length - 2))}@${domain}`;
}
