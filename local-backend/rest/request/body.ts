import { RestError } from "../errors.ts";

/**
 * The body is parsed only to learn its keys. PostgreSQL gets the text as it was sent, so that no
 * number passes through a float.
 */
export type Body = { json: string; keys: string[] };

const invalid = (message: string) => new RestError(400, "PGRST102", message);

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    throw invalid("Empty or invalid json");
  }
}

function keysOf(value: unknown) {
  if (typeof value !== "object" || value === null || Array.isArray(value))
    throw invalid("Expected a JSON object");
  return Object.keys(value);
}

export const parseObject = (text: string): Body => ({ json: text, keys: keysOf(parseJson(text)) });

/** One row or many, always as a list. Rows may differ in their keys only where `columns` names them. */
export function parseRows(text: string, columns: string[] | undefined): Body {
  const value = parseJson(text);
  const json = Array.isArray(value) ? text : `[${text}]`;
  const rows = (Array.isArray(value) ? value : [value]).map((row) => keysOf(row).sort());
  if (columns) return { json, keys: columns };
  if (new Set(rows.map((keys) => keys.join())).size > 1) throw invalid("All object keys must match");
  return { json, keys: rows[0] ?? [] };
}
