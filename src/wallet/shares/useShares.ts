import { useQuery } from "@tanstack/react-query";
import { splitRulesQuery } from "./api";
import { type Business, sharesOf } from "./sharesOf";

/** How a payment is divided by the stored rule. Operators change it, so no text names a share itself. */
export const useShares = (business: Business) => sharesOf(useQuery(splitRulesQuery).data, business);
