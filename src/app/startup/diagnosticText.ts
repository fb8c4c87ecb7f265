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

const ADDRESS = /(^|[\s"'`(<=@:[])((?:[a-z][a-z\d+.-]*:\/)?\/[^\s"'`()<>]+|\/(?=$|\s))/gi;
const HOST = /^[^/]+\/\/[^/?#]*/;
const FILE = /\.[a-z]\w*(:\d+)*$/i;
const ID = /[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}/gi;
const TOKEN = /((?:access|refresh)_token(?:=|":"))[^&#\s"]+/g;

/**
 * Leaves out what lets its reader in. Whoever has the address of a meeting can join it, and addresses turn up in a
 * message, a stack or a referrer: of a page its pattern remains, of another host the name, and of the app's files all.
 */
export function withoutKeys(text: string, patternOf: (pathname: string) => string): string {
  function placeOf(address: string) {
    const [host = ""] = address.match(HOST) ?? [];
    if (host && host !== window.location.origin) return host;
    const [pathname = ""] = address.slice(host.length).split(/[?#]/);
    const pattern = patternOf(pathname || "/");
    if (pattern !== "*") return host + pattern;
    return host + (FILE.test(pathname) ? pathname : "/*");
  }
  return text
    .replace(ADDRESS, (_, before: string, address: string) => before + placeOf(address))
    .replace(ID, "[id]")
    .replace(TOKEN, "$1[removed]");
}
