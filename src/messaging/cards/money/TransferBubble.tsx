/*
 * Shows one money transfer as a card in the chat. The id leads to the row through `transferQuery`,
 * and `isPaidBy` then decides whether its amount and message may appear. Until both steps succeed
 * the card stands with "..." for the amount.
 */
import { useQuery } from "@tanstack/react-query";
import { clsx } from "clsx";
import { ArrowDownLeft, ArrowUpRight } from "lucide-react";
import { useText } from "@/core/language/useText";
import { IconTile } from "@/ui/content/IconTile";
import { QuonFigure } from "@/wallet/balance/QuonFigure";
import { cardPlacement } from "../cardPlacement";
import { transferQuery } from "./api";
import { texts } from "./texts";
import { isPaidBy } from "./transferRules";

/**
 * Chosen by `isMine` alone, so the look is settled before the row arrives.
 */
const LOOKS = {
  sent: {
    label: texts.youSent,
    icon: ArrowUpRight,
    tone: "warning",
    tint: "border-warning/30 from-warning/20",
  },
  received: {
    label: texts.youReceived,
    icon: ArrowDownLeft,
    tone: "success",
    tint: "border-success/30 from-success/20",
  },
} as const;

interface TransferBubbleProps {
  /**
   * May be no real id at all; `readTransfer` answers null for what is not a GUID.
   */
  transferId: string;
  /**
   * Sets the side and the look, but proves no payment.
   */
  isMine: boolean;
  /** Of the message, who must also be the one who paid. */
  senderId: string;
}

export function TransferBubble({ transferId, isMine, senderId }: TransferBubbleProps) {
  const t = useText();
  const { data } = useQuery(transferQuery(transferId));
  // Loading, unreadable, unclaimed, refunded and paid by someone else all end as null. If Ann paid
  // and Ben posts the id, Ben's card shows "...".
  const transfer = data && isPaidBy(data, senderId) ? data : null;
  const { label, icon, tone, tint } = LOOKS[isMine ? "sent" : "received"];

  return (
    <div
      className={clsx(
        cardPlacement(isMine),
        "w-64 border bg-linear-135 bg-surface to-70% px-4 shadow-card",
        tint,
      )}
    >
      <div className="flex items-center gap-3.5 py-3.5">
        <IconTile icon={icon} tone={tone} className="rounded-full" />
        <div className="min-w-0">
          <p className="font-medium text-muted text-xs">{t(label)}</p>
          <QuonFigure figure={String(transfer?.amount ?? "...")} className="text-headline" />
        </div>
      </div>
      {transfer?.message && (
        <p className="truncate border-line-strong border-t border-dashed py-2.5 text-muted text-sm">
          {transfer.message}
        </p>
      )}
    </div>
  );
}
