/** The words for whatever a promise was rejected with; empty when there was no reason. */
export function describeRejection(reason: unknown): string {
  if (reason instanceof Error) return reason.message;
  if (typeof reason === "string") return reason;
  try {
    return JSON.stringify(reason) ?? "";
  } catch {
    return String(reason);
  }
}

/** Sign-in links carry the session, and an address can turn up in a message, a stack or a referrer. */
export function withoutTokens(text: string): string {
  return text.replace(/((?:access|refresh)_token(?:=|":"))[^&#\s"]+/g, "$1[removed]");
}
