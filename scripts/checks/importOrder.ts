import { posix } from "node:path";

/** A folder of src/ imports only from itself and from the folders listed before it. */
const IMPORT_ORDER = [
  "platform",
  "ui",
  "core",
  "accounts",
  "wallet",
  "mall",
  "posts",
  "publishing",
  "studio",
  "numbers",
  "assistant",
  "calls",
  "messaging",
  "circles",
  "profile",
  "arena",
  "pageants",
  "meetings",
  "live",
  "letterloom",
  "admin",
  "app",
];

const ROW_TYPES = "supabase/database.types";
/** Plain data and rules that the client and the server must agree on. */
const CATALOGUES = "supabase/functions/_shared/catalogues/";
/** Its types check the client's calls. The compiler drops such an import, so that no server code is bundled. */
const FUNCTION_TYPES = "supabase/functions/router";
const IMPORT = /(\bimport\s+type\b[^"]*)?(?:\bfrom|\bimport)\s*\(?\s*"((?:@\/|\.\.?\/)[^"]+)"/g;

function refusal(file: string, target: string, typesOnly: boolean): string | null {
  if (file.startsWith("supabase/functions/")) {
    const allowed = target.startsWith("supabase/functions/") || target.startsWith(ROW_TYPES);
    return allowed ? null : "server functions are deployed alone";
  }
  if (target.startsWith(ROW_TYPES) || target.startsWith(CATALOGUES)) return null;
  if (target === FUNCTION_TYPES && typesOnly) return null;
  const [root, to = ""] = target.split("/");
  if (root !== "src") return "the client imports only from src/";
  const from = file.split("/")[1] ?? "";
  const unlisted = [from, to].find((folder) => !IMPORT_ORDER.includes(folder));
  if (unlisted !== undefined) return `${unlisted} has no place in the import order`;
  return IMPORT_ORDER.indexOf(to) > IMPORT_ORDER.indexOf(from) ? `${from}/ stands before ${to}/` : null;
}

/** One line for each import of the file that runs the wrong way. */
export function wrongWayImports(file: string, source: string): string[] {
  return [...source.matchAll(IMPORT)].flatMap(([, typeKeyword, specifier = ""]) => {
    const target = specifier.startsWith("@/")
      ? posix.join("src", specifier.slice(2))
      : posix.join(posix.dirname(file), specifier);
    const reason = refusal(file, target, typeKeyword !== undefined);
    return reason ? [`${file}: must not import "${specifier}" (${reason})`] : [];
  });
}
