/*
 * Reads filter parameters into a tree of comparisons joined by `and` and `or`. A plain filter has
 * its field in the key and its comparison in the value, while a group nests to any depth through
 * `readCondition`. The operator is only read here, not checked against a list.
 */
import { type Field, readField } from "./field.ts";
import { Scanner } from "./scanner.ts";

type Test = { operator: "in"; values: string[] } | { operator: string; value: string };

export type Comparison = { negated: boolean; field: Field } & Test;

export type Condition = Comparison | { negated: boolean; junction: "and" | "or"; conditions: Condition[] };

/** Inside brackets a value ends at a comma or the closing bracket, unless it is in double quotes. */
function readListedValue(scanner: Scanner) {
  const quoted = scanner.match(/"((?:[^"\\]|\\.)*)"(?=[,)])/sy);
  return quoted?.replace(/\\(.)/gs, "$1") ?? scanner.match(/[^,)]*/y) ?? "";
}

/**
 * An array literal keeps its commas: in `tags.cs.{a,b}` the value is `{a,b}`.
 */
const readNestedValue = (scanner: Scanner) =>
  scanner.match(/\{[^{}]*\}(?=[,)])/y) ?? readListedValue(scanner);

const readRest = (scanner: Scanner) => scanner.match(/.*/sy) ?? "";

function readComparison(scanner: Scanner, field: Field, readValue: (scanner: Scanner) => string): Comparison {
  const negated = scanner.take("not.");
  const operator = scanner.match(/([a-z]+(?:\(\w+\))?)\./y) ?? scanner.fail("an operator");
  if (operator !== "in") return { negated, field, operator, value: readValue(scanner) };

  scanner.expect("(");
  // An empty value is legal in a list, so `in.()` must be caught first to mean no values.
  if (scanner.take(")")) return { negated, field, operator, values: [] };
  const values = scanner.list(readListedValue);
  scanner.expect(")");
  return { negated, field, operator, values };
}

function readCondition(scanner: Scanner): Condition {
  scanner.match(/\s*/y);
  const group = scanner.match(/((?:not\.)?(?:and|or))\s*\(/y);
  if (group) {
    const conditions = scanner.list(readCondition);
    scanner.match(/\s*\)\s*/y) ?? scanner.fail('")"');
    return { negated: group.startsWith("not."), junction: group.endsWith("or") ? "or" : "and", conditions };
  }
  const field = readField(scanner);
  scanner.expect(".");
  return readComparison(scanner, field, readNestedValue);
}

/** One filter parameter: `age=not.gt.3`, or `or=(age.gt.3,and(name.eq.Li,age.is.null))`. */
export function parseCondition(key: string, value: string): Condition {
  // Key and value are joined to `or(...)`, the same form that a nested group has, so one reader
  // serves both.
  if (/^(not\.)?(and|or)$/.test(key)) return Scanner.parse(key + value, readCondition);
  const field = Scanner.parse(key, readField);
  // Out here a value runs to the end, so commas and brackets need no quotes.
  return Scanner.parse(value, (scanner) => readComparison(scanner, field, readRest));
}
