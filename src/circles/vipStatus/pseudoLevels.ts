import { VIP_LEVEL_NAMES } from "@/core/identity/vipLevels";
import { type Text, untranslated } from "@/core/language/text";

/** Who may authorize, and what they grant: the pseudo level one rung below their own. */
export const PSEUDO_GRANT_LEVEL: Partial<Record<string, string>> = {
  v: "pseudo_cv",
  v1: "pseudo_v",
  v2: "pseudo_v1",
  v3: "pseudo_v2",
  pseudo_v: "pseudo_cv",
  pseudo_v1: "pseudo_v",
  pseudo_v2: "pseudo_v1",
  pseudo_v3: "pseudo_v2",
};

export const isPseudo = (level: string) => level.startsWith("pseudo_");

export const levelName = (level: string): Text => VIP_LEVEL_NAMES[level] ?? untranslated(level);
