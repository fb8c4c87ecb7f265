import { DAY_MS } from "../format/durations";
import type { Text } from "../language/text";

/** The formal levels, lowest first. A pseudo level, held during an evaluation, has no place among them. */
export const VIP_LEVEL_ORDER = ["none", "qualified", "cv", "v", "v1", "v2", "v3"] as const;

/** After a warning, the level falls unless the circle has grown again by then. */
export const DEMOTION_GRACE_MS = 30 * DAY_MS;

export type VipLevel = (typeof VIP_LEVEL_ORDER)[number];

export const VIP_LEVEL_NAMES: Partial<Record<string, Text>> = {
  none: { en: "Standard", zh: "普通用户" },
  qualified: { en: "Qualified", zh: "合格用户" },
  cv: { en: "CV", zh: "CV" },
  v: { en: "V", zh: "V" },
  v1: { en: "V1", zh: "V1" },
  v2: { en: "V2", zh: "V2" },
  v3: { en: "V3", zh: "V3" },
  pseudo_cv: { en: "Pseudo CV", zh: "准 CV" },
  pseudo_v: { en: "Pseudo V", zh: "准 V" },
  pseudo_v1: { en: "Pseudo V1", zh: "准 V1" },
  pseudo_v2: { en: "Pseudo V2", zh: "准 V2" },
  pseudo_v3: { en: "Pseudo V3", zh: "准 V3" },
};
