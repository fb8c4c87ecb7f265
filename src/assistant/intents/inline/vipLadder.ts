import { VIP_LEVEL_NAMES, VIP_LEVEL_ORDER } from "@/core/identity/vipLevels";
import { type Text, untranslated } from "@/core/language/text";

export const TOP_LEVEL = "v3";

/** The assistant has words of its own for the two lowest levels. */
const VIP_LEVEL_LABELS: typeof VIP_LEVEL_NAMES = {
  ...VIP_LEVEL_NAMES,
  none: { en: "Not Qualified", zh: "未达准会员" },
  qualified: { en: "Qualified", zh: "准会员" },
};

/** For each level, the next rung and the direct members it needs. Without `memberLevel`, every member counts. */
const VIP_PROMOTION_LADDER: Partial<Record<string, { rung: string; needed: number; memberLevel?: string }>> =
  {
    none: { rung: "qualified", needed: 100 },
    qualified: { rung: "cv", needed: 15, memberLevel: "qualified" },
    cv: { rung: "v", needed: 15, memberLevel: "cv" },
    v: { rung: "v1", needed: 15, memberLevel: "v" },
    v1: { rung: "v2", needed: 15, memberLevel: "v1" },
    v2: { rung: "v3", needed: 15, memberLevel: "v2" },
  };

/** How many layers of their team a user may see; none below CV. */
export const VIP_TEAM_DEPTH: Partial<Record<string, number>> = { cv: 1, v: 3, v1: 4, v2: 5, v3: 6 };

export const labelOf = (level: string): Text => VIP_LEVEL_LABELS[level] ?? untranslated(level);

export const countAt = (level: string, members: string[]) =>
  members.filter((member) => member === level).length;

const RANKS: readonly string[] = VIP_LEVEL_ORDER;

/** A member who has risen higher still counts. */
const countFrom = (level: string, members: string[]) =>
  members.filter((member) => RANKS.indexOf(member) >= RANKS.indexOf(level)).length;

/** Null at the top, and at a pseudo level, which ends by evaluation and not by this ladder. */
export function nextPromotion(level: string, members: string[]) {
  const step = VIP_PROMOTION_LADDER[level];
  if (!step) return null;
  const counted = step.memberLevel ? countFrom(step.memberLevel, members) : members.length;
  return { ...step, shortfall: Math.max(0, step.needed - counted) };
}
