export const PLAN_TIER_BADGES: Record<string, { emoji: string; label: string }> = {
  lite: { emoji: "🌱", label: "Lite" },
  pro: { emoji: "🌳", label: "Pro" },
  max: { emoji: "🌲", label: "Max" },
  eternal: { emoji: "🏛️", label: "Eternal" },
};

const PLAN_TIER_RANK = ["lite", "pro", "max", "eternal"];

export const isUpgrade = (from: string, to: string) =>
  PLAN_TIER_RANK.indexOf(to) > PLAN_TIER_RANK.indexOf(from);

export function tierBadge(tier: string) {
  const badge = PLAN_TIER_BADGES[tier];
  return badge ? `${badge.emoji} ${badge.label}` : tier;
}
