/*
 * Shows one circle member as a tappable row with avatar, name, number, the inviter if there is
 * one, and a status badge. The badge comes from a lookup by status, and the number goes through
 * `shownNumber`, which masks it outside the first circle. A tap hands the whole member back to the
 * page.
 */
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { ListRow } from "@/ui/content/ListRow";
import type { Tone } from "@/ui/tone";
import type { CircleMember } from "./api";
import { CircleMemberAvatar } from "./CircleMemberAvatar";
import { shownNumber } from "./masks";
import { textRule, texts } from "./texts";

type StatusBadge = { label: Text; tone: Tone };

/**
 * Stands for every status that the table below does not list.
 */
const PENDING: StatusBadge = { label: texts.pendingKyc, tone: "neutral" };
/**
 * `Partial` makes a lookup possibly undefined, which is what forces the fallback in `MemberRow`.
 * "expired" gives the danger badge, while an unlisted status gives the neutral one.
 */
const STATUS_BADGES: Partial<Record<string, StatusBadge>> = {
  kyc_done: { label: texts.awaitingPurchase, tone: "warning" },
  activated: { label: texts.activated, tone: "success" },
  expired: { label: texts.expired, tone: "danger" },
  revoked: { label: texts.revoked, tone: "danger" },
};

export function MemberRow({ member, onOpen }: { member: CircleMember; onOpen(member: CircleMember): void }) {
  const t = useText(textRule);
  const { label, tone } = STATUS_BADGES[member.status] ?? PENDING;

  return (
    <ListRow
      truncate
      leading={<CircleMemberAvatar member={member} />}
      title={member.display_name || t(texts.unnamed)}
      description={
        <>
          {/* On a narrow phone, too, the whole number fits beside the longest badge. */}
          <span className="tabular-nums max-[24rem]:text-xs max-[24rem]:tracking-tighter">
            {shownNumber(member)}
          </span>
          {member.via_name && (
            <span className="block truncate text-subtle text-xs">{t(texts.via(member.via_name))}</span>
          )}
        </>
      }
      value={<Badge variant={tone}>{t(label)}</Badge>}
      onClick={() => onOpen(member)}
    />
  );
}
