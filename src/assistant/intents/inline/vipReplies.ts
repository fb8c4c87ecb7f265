import type { Row } from "@/core/backend/client";
import { daysUntil } from "@/core/format/durations";
import { DEMOTION_GRACE_MS, VIP_LEVEL_ORDER } from "@/core/identity/vipLevels";
import type { Text } from "@/core/language/text";
import { joinLines } from "./joinLines";
import { texts } from "./texts";
import { countAt, labelOf, nextPromotion, TOP_LEVEL, VIP_TEAM_DEPTH } from "./vipLadder";

const NOMINATIONS_LISTED = 10;

type Standing = Pick<
  Row<"user_profiles">,
  "vip_level" | "demotion_warning_since" | "demotion_warning_target"
>;
type Nomination = Pick<
  Row<"vip_nominations">,
  "target_level" | "status" | "expires_at" | "nominator_user_id"
>;

const daysLeftUntil = (time: number) => Math.max(0, daysUntil(time));

function demotionWarning({ demotion_warning_since: since, demotion_warning_target: target }: Standing) {
  if (!since || !target) return null;
  return texts.demotion(labelOf(target), daysLeftUntil(Date.parse(since) + DEMOTION_GRACE_MS));
}

/** `members` holds the level of each direct member, here and below. */
export function statusReply(standing: Standing, naturalLevel: string, members: string[]): Text {
  const next = nextPromotion(standing.vip_level, members);
  return joinLines([
    texts.currentLevel(labelOf(standing.vip_level)),
    texts.naturalLevel(labelOf(naturalLevel)),
    texts.activeMembers(members.length),
    next && texts.toNextRung(labelOf(next.rung), next.shortfall),
    standing.vip_level === TOP_LEVEL && texts.topLevel,
    demotionWarning(standing),
  ]);
}

export function teamReply(level: string, members: string[]): Text {
  const depth = VIP_TEAM_DEPTH[level];
  if (!depth) return texts.teamLocked;
  const levels = VIP_LEVEL_ORDER.filter((held) => held !== "none" && members.includes(held));
  return joinLines([
    texts.teamSize(members.length, depth),
    ...levels.map((held) => texts.teamLevel(labelOf(held), countAt(held, members))),
    depth >= 2 && texts.deeperLayers,
  ]);
}

export function adviceReply(level: string, members: string[]): Text {
  const next = nextPromotion(level, members);
  if (!next) return level === TOP_LEVEL ? texts.adviceAtTop : texts.adviceInEvaluation(labelOf(level));
  const rung = labelOf(next.rung);
  if (next.shortfall === 0) return texts.criteriaMet(rung);
  return next.memberLevel
    ? texts.adviceToCultivate(rung, next.shortfall, labelOf(next.memberLevel))
    : texts.adviceToInvite(rung, next.shortfall);
}

function nominationLine(
  { target_level, status, expires_at, nominator_user_id }: Nomination,
  me: string,
): Text {
  const direction = nominator_user_id === me ? texts.nominatedByMe : texts.nominatedByOther;
  const left =
    status === "approved" && expires_at ? texts.daysLeft(daysLeftUntil(Date.parse(expires_at))) : null;
  const line = (side: keyof Text) =>
    `  • → ${labelOf(target_level)[side]} · ${status} · ${direction[side]}${left?.[side] ?? ""}`;
  return { en: line("en"), zh: line("zh") };
}

export function nominationsReply(nominations: Nomination[], me: string): Text {
  if (nominations.length === 0) return texts.noNominations;
  return joinLines([
    texts.nominationCount(nominations.length),
    ...nominations.slice(0, NOMINATIONS_LISTED).map((nomination) => nominationLine(nomination, me)),
  ]);
}
