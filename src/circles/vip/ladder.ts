import { VIP_LEVEL_NAMES } from "@/core/identity/vipLevels";
import { type Text, untranslated } from "@/core/language/text";

/** The rungs as the screens draw them, lowest first. What each of them takes is the backend's to say. */
export const VIP_LADDER = [
  { key: "qualified", en: "Associate", zh: "准会员" },
  ...["CV", "V", "V1", "V2", "V3"].map((name) => ({ key: name.toLowerCase(), ...untranslated(name) })),
];

/** A level off the ladder, none or a pseudo level, goes by its own name. */
export const standingName = (level: string): Text =>
  VIP_LADDER.find(({ key }) => key === level) ?? VIP_LEVEL_NAMES[level] ?? untranslated(level);

export interface Standing {
  level: string;
  /** Null at the top. Members count from the rung below it on. */
  next: { level: string; members: number; needed: number } | null;
}
