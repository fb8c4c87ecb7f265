/** The first rule that fits wins, so a Zumi number of the usual 11 digits counts as "phone". Trim the text first. */
export function classifyLoginIdentifier(text: string): "email" | "phone" | "zumi_number" {
  if (text.includes("@")) return "email";
  if (/^\d{11}$/.test(text)) return "phone";
  return text.startsWith("211") ? "zumi_number" : "email";
}

/** "alice@example.com" becomes "al***@example.com". */
export function maskEmail(address: string): string {
  const [local, domain] = address.split("@");
  if (!local || !domain) return address;
  return `${local.slice(0, 2)}${"*".repeat(Math.max(1, local.length - 2))}@${domain}`;
}
