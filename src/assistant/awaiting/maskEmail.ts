/**
 * Keeps three leading characters of the local part, then the domain.
 */
export function maskEmail(email: string): string {
  const [local, domain] = email.split("@");
  return local && domain ? `${local.slice(0, 3)}***@${domain}` : email;
}
