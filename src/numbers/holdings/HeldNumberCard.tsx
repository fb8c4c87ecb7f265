import { Link } from "react-router";
import { formatUsd } from "@/core/format/usd";
import { useFormatDate } from "@/core/format/useFormatDate";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import type { NumberRow } from "../listings/api";
import { NumberText, Price, TierBadge } from "../listings/NumberParts";
import { UnlistButton } from "../selling/UnlistButton";
import type { Holdings } from "./api";
import { feeBadge, holdingStatus, statusBadge } from "./badges";
import { holdingFeeStatus } from "./holdingFee";
import { texts } from "./texts";

export type HoldingAction = "list" | "swap" | "renew";

interface HeldNumberCardProps {
  row: NumberRow;
  holdings: Holdings;
  onAction: (action: HoldingAction) => void;
}

export function HeldNumberCard({ row, holdings, onAction }: HeldNumberCardProps) {
  const t = useText();
  const formatDate = useFormatDate();
  const status = holdingStatus(row.status);
  const fee = holdingFeeStatus(row.zumi_number, holdings);
  const isBenefit = fee.kind === "benefit";
  const isSpare = status === "OWNED" && !isBenefit;
  const isLate = fee.kind === "overdue" || fee.kind === "frozen";

  const notes: Partial<Record<string, Text | false>> = {
    OWNED: isBenefit ? texts.benefitStays : !holdings.kycDone && texts.kycToSwitch,
    COLLATERAL: texts.collateral,
    FROZEN: texts.frozen,
    QUARANTINED: texts.quarantineEnds(formatDate(row.quarantine_until ?? "", "date")),
  };
  const note = notes[status];

  return (
    <Card
      role="group"
      aria-label={formatZumiNumber(row.zumi_number)}
      className={isBenefit ? "border-accent/60" : undefined}
    >
      <div className="flex flex-wrap items-center justify-between gap-3">
        <div className="flex min-w-0 flex-col gap-2">
          <p className="text-title">
            <NumberText number={row.zumi_number} />
          </p>
          <div className="flex flex-wrap items-center gap-1.5">
            <TierBadge tier={row.tier_level} />
            {isBenefit && <Badge variant="accent">{t(texts.benefit)}</Badge>}
            {[statusBadge(status), feeBadge(fee)].map(
              (look) =>
                look && (
                  <Badge key={look.label.en} icon={look.icon} className={look.hue}>
                    {t(look.label)}
                  </Badge>
                ),
            )}
            {status === "LISTED" && row.price !== null && <Price>{formatUsd(row.price)}</Price>}
          </div>
        </div>
        <div className="flex flex-wrap gap-2 empty:hidden">
          {isSpare && (
            <Button size="sm" variant="soft" onClick={() => onAction("list")}>
              {t(texts.list)}
            </Button>
          )}
          {status === "LISTED" && <UnlistButton row={row} />}
          {isSpare && holdings.kycDone && (
            <Button size="sm" variant="secondary" onClick={() => onAction("swap")}>
              {t(texts.setAsBenefit)}
            </Button>
          )}
          {(isLate || fee.kind === "due_soon") && (
            <Button
              size="sm"
              variant={isLate ? "danger" : "outline"}
              className={isLate ? undefined : "border-warning/50 text-warning"}
              onClick={() => onAction("renew")}
            >
              {t(texts.renew)}
            </Button>
          )}
        </div>
      </div>
      {note && (
        <p className="mt-3 border-t pt-3 text-muted text-xs">
          {note === texts.kycToSwitch ? (
            <Link
              className="touch-target relative text-accent underline underline-offset-2"
              to="/home/me/kyc"
            >
              {t(note)}
            </Link>
          ) : (
            t(note)
          )}
        </p>
      )}
    </Card>
  );
}
