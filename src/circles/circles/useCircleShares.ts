import { useAdminConfigValues } from "@/core/config/useAdminConfig";
import { toPercent } from "@/wallet/shares/sharesOf";

const UNKNOWN = { "profit.b_circle": Number.NaN, "profit.c_circle": Number.NaN };

/** What the user earns on each circle, in percent, by the stored ratios. */
export function useCircleShares() {
  const { values } = useAdminConfigValues(UNKNOWN);
  const show = (ratio: number) => (Number.isNaN(ratio) ? "…" : toPercent(ratio));
  return { first: show(values["profit.b_circle"]), second: show(values["profit.c_circle"]) };
}
