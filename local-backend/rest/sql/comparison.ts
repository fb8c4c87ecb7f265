/*
 * Turns one parsed comparison into an SQL test on a field. Values from the request become
 * parameters, while operators and the keywords after `is` come from fixed lists, so request text
 * does not enter the statement here.
 */
import { malformed, unsupported } from "../errors.ts";
import type { Comparison } from "../request/conditions.ts";
import type { Builder, Source } from "./builder.ts";

const operators = new Map(
  Object.entries({
    eq: "=",
    neq: "<>",
    gt: ">",
    gte: ">=",
    lt: "<",
    lte: "<=",
    like: "like",
    ilike: "ilike",
    isdistinct: "is distinct from",
    cs: "@>",
    cd: "<@",
    ov: "&&",
  }),
);

const truthValues = ["null", "true", "false", "unknown"];

/**
 * Quoting each item keeps commas, braces and the word NULL as plain text: `a"b` and `c,d` become
 * `{"a\"b","c,d"}`.
 */
const arrayLiteral = (values: string[]) =>
  `{${values.map((value) => `"${value.replace(/["\\]/g, "\\$&")}"`).join(",")}}`;

/** Parameters carry no cast: PostgreSQL reads each as the type of the column beside it. */
export function comparisonSql(builder: Builder, source: Source, comparison: Comparison) {
  const field = builder.field(source, comparison.field);
  if ("values" in comparison) return `${field} = any (${builder.parameter(arrayLiteral(comparison.values))})`;

  const { operator, value } = comparison;
  if (operator === "is") {
    // The keyword cannot be a parameter, so the entry of the list is inserted and not the caller's
    // text.
    const keyword = truthValues.find((candidate) => candidate === value.toLowerCase());
    if (!keyword) throw malformed(`"is" takes null, true, false or unknown, not "${value}"`);
    return `${field} is ${keyword}`;
  }
  const symbol = operators.get(operator);
  if (!symbol) throw unsupported(`the operator "${operator}"`);
  // Covers `like` and `ilike`, where `a*` becomes `a%`.
  return `${field} ${symbol} ${builder.parameter(symbol.endsWith("like") ? value.replaceAll("*", "%") : value)}`;
}
