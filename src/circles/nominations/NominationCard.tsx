/*
 * Draws one VIP nomination as a card, seen from either the sender's or the receiver's side. The
 * side decides whose id is shown and whether the card may offer to revoke. Revoking runs from a
 * confirmation through a mutation to a reload of the nominations query, which brings the new
 * status back to the card.
 */
import { useMutation } from "@tanstack/react-query";
import { toast } from "sonner";
import type { Row } from "@/core/backend/client";
import { explainFailure } from "@/core/backend/explainFailure";
import { reloadQueries } from "@/core/backend/queryClient";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { confirm } from "@/ui/overlays/confirm";
import type { Tone } from "@/ui/tone";
import { nominationsQuery, revokeNomination, type Side } from "./api";
import { NOMINATION_STATUS_LABELS, textRule, texts } from "./texts";

type Nomination = Row<"vip_nominations">;

/**
 * Rejected and expired have no entry, so they fall back to the neutral badge, as does a status not
 * known here.
 */
const NOMINATION_STATUS_COLORS: Partial<Record<string, Tone>> = {
  pending: "warning",
  approved: "success",
  converted: "accent",
  revoked: "danger",
};

/**
 * Rendered only on sent cards that are pending or approved.
 */
function RevokeButton({ nomination }: { nomination: Nomination }) {
  const t = useText(textRule);
  // The pending state of this mutation drives the button's loading look while the call runs.
  const revocation = useMutation({
    mutationFn: () => revokeNomination(nomination.id),
    onSuccess: () => toast.success(t(texts.revoked)),
    onError: (error) => toast.error(t(texts.revokeFailed), { description: explainFailure(error) }),
    // Sent rows were selected by nominator id, so this id rebuilds the very key under which the
    // page cached its lists. It runs after a failure too, so that the card shows the stored status
    // even if the nomination changed in the meantime.
    onSettled: () => reloadQueries(nominationsQuery(nomination.nominator_user_id).queryKey),
  });

  // The mutation starts only after the dialog resolves to a truthy answer; cancelling changes
  // nothing.
  async function askToRevoke() {
    if (await confirm({ title: t(texts.confirmRevoke), confirmLabel: t(texts.revoke), danger: true })) {
      revocation.mutate();
    }
  }

  return (
    <Button
      variant="danger-soft"
      size="sm"
      className="ml-auto"
      loading={revocation.isPending}
      onClick={askToRevoke}
    >
      {t(texts.revoke)}
    </Button>
  );
}

export function NominationCard({ nomination, side }: { nomination: Nomination; side: Side }) {
  const t = useText(textRule);
  const formatDate = useFormatDate(textRule);
  const { status, expires_at, notes } = nomination;
  // May be undefined, because the label table is partial; the badge then prints the raw status.
  const label = NOMINATION_STATUS_LABELS[status];
  const isSent = side === "sent";
  // The card names the other party, since the reader is the one on their own side. Just the first
  // 8 characters of the id are displayed.
  const otherId = isSent ? nomination.nominee_user_id : nomination.nominator_user_id;
  // Any role other than "country_head" is shown as VIP member.
  const role = nomination.nominator_role === "country_head" ? texts.countryHead : texts.vipMember;

  return (
    <Card className="flex flex-col gap-2 text-sm">
      <div className="flex flex-wrap items-center gap-2">
        <Badge variant={NOMINATION_STATUS_COLORS[status] ?? "neutral"}>{label ? t(label) : status}</Badge>
        <span className="font-semibold text-warning">→ {nomination.target_level.toUpperCase()}</span>
        {nomination.benefits_active && <Badge variant="success">{t(texts.benefits)}</Badge>}
        {isSent && (status === "pending" || status === "approved") && (
          <RevokeButton nomination={nomination} />
        )}
      </div>
      <p>
        {t(isSent ? texts.nominee : texts.nominator)}
        <span className="font-mono">{otherId.slice(0, 8)}…</span>
      </p>
      <p className="flex justify-between gap-3 text-muted text-xs tabular-nums">
        <span>{`${formatDate(nomination.created_at, "date")} · ${t(role)}`}</span>
        {status === "approved" && expires_at && (
          <span className="text-warning">{t(texts.until(formatDate(expires_at, "date")))}</span>
        )}
      </p>
      {notes && <p className="wrap-anywhere rounded-control bg-fill px-3 py-2 text-muted">{notes}</p>}
    </Card>
  );
}
