import type { Text } from "@/core/language/text";

const ASSOCIATE_TARGET_MEMBERS = 100;
const CV_TARGET_REFERRALS = 15;

interface Rung extends Text {
  key: string;
}

const ASSOCIATE: Rung = { key: "associate", en: "Associate", zh: "准会员" };

/** The ladder as the screens draw it. It decides no level: the backend has a ladder of its own. */
export const VIP_LADDER: Rung[] = [
  ASSOCIATE,
  ...["CV", "V", "V1", "V2", "V3"].map((name) => ({ key: name.toLowerCase(), en: name, zh: name })),
];

/** Every stored level that is no rung (none, qualified and the pseudo levels) stands on the first. */
export const rungOf = (level: string) => VIP_LADDER.find(({ key }) => key === level) ?? ASSOCIATE;

/** Only the first two rungs have figures. */
export function progressFrom(rung: Rung, counts: { first_circle_active: number; valid_referrals: number }) {
  if (rung.key === "associate")
    return { current: counts.first_circle_active, target: ASSOCIATE_TARGET_MEMBERS };
  if (rung.key === "cv") return { current: counts.valid_referrals, target: CV_TARGET_REFERRALS };
  return null;
}
