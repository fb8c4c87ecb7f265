import * as z from "zod/mini";
import type { Row } from "@/core/backend/client";

type Rule = Pick<Row<"business_revenue_splits">, "business_key" | "split_config" | "ecosystem_ratio">;

/** Under which name each business pays whoever sells. */
const SELLERS = { mall_digital: "creator", mall_physical: "merchant", livestream_tip: "host" };

export type Business = keyof typeof SELLERS;

const configSchema = z.record(z.string(), z.number());

/** To two decimals: 0.07 × 100 is a little more than 7. */
export const toPercent = (ratio: number) => Math.round(ratio * 10_000) / 100;

/** What the seller gets of a payment, and what is left, in percent. Null while the rule is unknown. */
export function sharesOf(rules: Rule[] | undefined, business: Business) {
  const rule = rules?.find(({ business_key }) => business_key === business);
  const config = configSchema.safeParse(rule?.split_config).data;
  if (!rule || !config) return null;
  const whole = Object.values(config).reduce((sum, ratio) => sum + ratio, rule.ecosystem_ratio);
  const seller = (config[SELLERS[business]] ?? 0) / whole;
  return { seller: toPercent(seller), rest: toPercent(1 - seller) };
}
