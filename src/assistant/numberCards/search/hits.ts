import type { Text } from "@/core/language/text";
import { byPrice } from "@/numbers/listings/rules";

const MOST_HITS = 12;

/** Where a number is found twice, the earlier source stands. */
const SOURCE_PRIORITY = [
  "user_transfer",
  "platform",
  "auction",
  "owned",
  "first_hand",
  "first_hand_blocked",
  "out_of_range",
] as const;

export interface Hit {
  id: string;
  zumi_number: string;
  source: (typeof SOURCE_PRIORITY)[number];
  price: number | null;
  tier_level: number | null;
  score?: number;
  base_price?: number;
  note?: Text;
  reject_reason?: string | null;
}

/** One hit for each number: the cheapest first, and those without a price last. */
export function rankHits(found: Hit[], digitCount?: number): Hit[] {
  const best = new Map<string, Hit>();
  for (const source of SOURCE_PRIORITY) {
    for (const hit of found)
      if (hit.source === source && !best.has(hit.zumi_number)) best.set(hit.zumi_number, hit);
  }
  return [...best.values()]
    .filter((hit) => !digitCount || String(Number(hit.zumi_number)).length === digitCount)
    .sort(byPrice("rising"))
    .slice(0, MOST_HITS);
}
