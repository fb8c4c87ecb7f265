/*
 * Reads a column name and any JSON path behind it from the scanner's current position.
 */
import type { Scanner } from "./scanner.ts";

/** A column, and the way into its JSON: `settings->alerts->>sound`. */
export type Field = { name: string; path: { arrow: "->" | "->>"; key: string }[] };

export function readField(scanner: Scanner): Field {
  const field: Field = { name: scanner.name(), path: [] };
  while (scanner.take("->")) {
    const arrow = scanner.take(">") ? "->>" : "->";
    // A hyphen may belong to a key, unless it begins the next arrow.
    field.path.push({ arrow, key: scanner.match(/(?:[\p{L}\d_$]|-(?!>))+/uy) ?? scanner.name() });
  }
  return field;
}

export const isArrayIndex = (key: string) => /^-?\d+$/.test(key);
