import { RestError, unsupported } from "../errors.ts";

/** What the headers of a request ask for. */
export type Preferences = {
  /** One object in place of a list; any other number of rows is an error. */
  single: boolean;
  count: boolean;
  /** Whether a write answers with its rows. */
  returnRows: boolean;
  /** Whether a key that one row of a bulk insert lacks means the column's default, not null. */
  missingIsDefault: boolean;
  duplicates?: "merge" | "ignore";
};

const singleObject = "application/vnd.pgrst.object+json";

const understood: Record<string, Partial<Preferences>> = {
  "count=exact": { count: true },
  "count=planned": { count: true },
  "count=estimated": { count: true },
  "return=representation": { returnRows: true },
  "return=minimal": { returnRows: false },
  "missing=default": { missingIsDefault: true },
  "resolution=merge-duplicates": { duplicates: "merge" },
  "resolution=ignore-duplicates": { duplicates: "ignore" },
};

export function parsePreferences(headers: Headers): Preferences {
  const schema = headers.get("accept-profile") ?? headers.get("content-profile") ?? "public";
  if (schema !== "public") throw new RestError(406, "PGRST106", `Invalid schema: ${schema}`);
  if (headers.has("range")) throw unsupported("the Range header; send limit and offset");

  const accept = headers.get("accept") ?? "*/*";
  const single = accept === singleObject;
  if (!single && !/(^|,)\s*(application\/json|\*\/\*)/.test(accept))
    throw unsupported(`answers as ${accept}`);

  const preferences: Preferences = { single, count: false, returnRows: false, missingIsDefault: false };
  for (const wish of headers.get("prefer")?.match(/[^,\s]+/g) ?? []) {
    if (!Object.hasOwn(understood, wish)) throw unsupported(`the preference "${wish}"`);
    Object.assign(preferences, understood[wish]);
  }
  return preferences;
}
