/*
 * Turns the assistant's loose params into search conditions, and those into database patterns and
 * a readable summary. Parsing does not fail on a wrong field: what cannot be read counts as not
 * given. Patterns and summary both start from the same conditions, but only the patterns are
 * stripped of wildcards.
 */
import * as z from "zod/mini";
import { formatUsd } from "@/core/format/usd";
import type { Text } from "@/core/language/text";
import { searchTexts as texts } from "../texts";

/**
 * Accepts numbers as well as strings, so 211 and " 211 " both become "211". Anything else, or
 * nothing, becomes "".
 */
const text = z.catch(
  z.pipe(
    z.union([z.string(), z.number()]),
    z.transform((value) => String(value).trim()),
  ),
  "",
);
/**
 * The empty string is tested first because Number("") is 0, which would turn a missing bound into
 * a real one. "50" gives 50, and "abc" gives undefined.
 */
const amount = z.pipe(
  text,
  z.transform((value) => (value === "" || Number.isNaN(Number(value)) ? undefined : Number(value))),
);

const paramsSchema = z.object({
  prefix: text,
  suffix: text,
  contains: text,
  pattern: text,
  digit_count: amount,
  tier_level_min: amount,
  tier_level_max: amount,
  price_min: amount,
  price_max: amount,
});

/**
 * Merges two params into one query; `contains` wins if both are filled.
 */
export function conditionsOf(params: Record<string, unknown>) {
  const { contains, pattern, ...others } = paramsSchema.parse(params);
  return { query: contains || pattern, ...others };
}

export type Conditions = ReturnType<typeof conditionsOf>;

/** Without what a pattern would read as a wildcard or an escape. */
const literal = (text: string) => text.replace(/[%_*\\]/g, "");

/**
 * An empty part gives no pattern. Prefix 211 and suffix 88 give "211%" and "%88".
 */
export function numberPatterns({ prefix, suffix, query }: Conditions): string[] {
  return [
    prefix && `${literal(prefix)}%`,
    suffix && `%${literal(suffix)}`,
    query && `%${literal(query)}%`,
  ].filter(Boolean);
}

/** In the language of `t`. */
export function summarise(conditions: Conditions, t: (text: Text) => string): string {
  // Either tier bound alone is enough to show the range, with "?" for the other: a minimum of 3
  // reads "L3–L?".
  const { prefix, suffix, query, digit_count, tier_level_min, tier_level_max, price_min, price_max } =
    conditions;
  const parts = [
    prefix && t(texts.prefix(prefix)),
    suffix && t(texts.suffix(suffix)),
    query && t(texts.containing(query)),
    digit_count && t(texts.digitCount(digit_count)),
    (tier_level_min ?? tier_level_max) !== undefined && `L${tier_level_min ?? "?"}–L${tier_level_max ?? "?"}`,
    price_max !== undefined && `≤${formatUsd(price_max)}`,
    price_min !== undefined && `≥${formatUsd(price_min)}`,
  ];
  return parts.filter(Boolean).join(" · ") || t(texts.allNumbers);
}
