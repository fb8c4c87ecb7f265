import type { Text } from "@/core/language/text";

/** The colours that tell grades and tiers apart. The kit has no tone for orange or fuchsia. */
export const HUES = {
  red: "bg-danger-soft text-danger",
  orange: "bg-[#f97316]/15 text-[#fdad6b] light:text-[#9a3412]",
  amber: "bg-warning-soft text-warning",
  green: "bg-success-soft text-success",
  blue: "bg-info-soft text-info",
  violet: "bg-accent-soft text-accent",
  fuchsia: "bg-[#d946ef]/15 text-[#f0abfc] light:text-[#86198f]",
  muted: "bg-fill-strong text-muted",
};

export const NUMBER_GRADE_ORDER = ["S", "A", "B", "C"] as const;

export type Grade = (typeof NUMBER_GRADE_ORDER)[number];

export const GRADE_COLORS: Record<Grade, string> = {
  S: HUES.red,
  A: HUES.orange,
  B: HUES.amber,
  C: HUES.green,
};

export const NUMBER_GRADE_BADGES: Record<Grade, Text> = {
  S: { en: "S-Tier", zh: "S级·至尊" },
  A: { en: "A-Tier", zh: "A级·稀有" },
  B: { en: "B-Tier", zh: "B级·靓号" },
  C: { en: "C-Tier", zh: "C级·吉利" },
};

export const gradeOf = (level: string | null | undefined): Grade =>
  NUMBER_GRADE_ORDER.find((grade) => grade === level?.toUpperCase()) ?? "C";

export const tierLabel = (tier: number | null) => `L${tier || 1}`;

export function tierBadgeClass(tier: number | null) {
  const level = tier ?? 1;
  if (level >= 8) return HUES.red;
  if (level >= 6) return HUES.orange;
  if (level >= 4) return HUES.amber;
  return level >= 2 ? HUES.green : HUES.muted;
}
