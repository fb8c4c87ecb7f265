/*
 * Shows one ledger entry in a bottom sheet: the main facts, a scenario card where there is
 * something to tell, and technical lines behind a toggle. The row arrives complete from the list,
 * so only the other party of a transfer needs a query, made by `OtherParty` once it is mounted.
 * `scenarioLines` and `advancedLines` turn the row into label and value pairs, and `Lines` draws
 * both sets.
 */
import { useQuery } from "@tanstack/react-query";
import { clsx } from "clsx";
import { ChevronDown, Copy } from "lucide-react";
import { useState } from "react";
import { useAuthReady } from "@/core/auth/session";
import { useCopy } from "@/core/clipboard/useCopy";
import { formatDate } from "@/core/format/dates";
import { formatQuon } from "@/core/format/quon";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Card } from "@/ui/content/Card";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { otherPartyQuery } from "./api";
import { directionColor } from "./DirectionMark";
import { advancedLines, type DetailLine, scenarioLines } from "./detailLines";
import { signedAmount, type WalletLedgerRow } from "./ledgerRow";
import { BUSINESS_LABELS, LEDGER_DETAIL_KIND_LABELS, textRule, detailTexts as texts } from "./texts";

interface LedgerDetailDrawerProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  /**
   * Null while no entry is selected; the drawer then draws nothing, whatever `open` says.
   */
  row: WalletLedgerRow | null;
}

export function LedgerDetailDrawer({ open, onOpenChange, row }: LedgerDetailDrawerProps) {
  const t = useText(textRule);
  // Kept in the drawer, which stays mounted while its row is null. An entry opened later therefore
  // finds the section as the user left it.
  const [showsAdvanced, setShowsAdvanced] = useState(false);
  // This must stay below the hooks, since React needs the same hooks to run in each render, with a
  // row or without.
  if (!row) return null;

  // A kind without a label shows its raw code, so a new kind of entry still appears before it has
  // a translation.
  const kind = LEDGER_DETAIL_KIND_LABELS[row.change_kind];
  // A note that matches a known business code is shown as its label, and other notes appear as
  // written.
  const business = BUSINESS_LABELS.get(row.note ?? "");
  const scenario = scenarioLines(row, t);
  return (
    <BottomSheet
      open={open}
      onOpenChange={onOpenChange}
      title={t(texts.title)}
      className="max-h-[85dvh]!"
      footer={
        <Button block variant="secondary" onClick={() => onOpenChange(false)}>
          {t(texts.close)}
        </Button>
      }
    >
      <Card variant="inset">
        <DetailList>
          <Detail label={t(texts.type)}>{kind ? t(kind) : row.change_kind}</Detail>
          <Detail label={t(texts.amount)}>
            <span className={clsx("text-headline", directionColor(row.direction))}>
              {signedAmount(row, "exact")}
            </span>
          </Detail>
          <Detail label={t(texts.time)}>{formatDate(row.created_at, "dateTime")}</Detail>
          <Detail
            label={t(texts.balance)}
          >{`${formatQuon(row.balance_after, "exact")} ${row.currency}`}</Detail>
          {row.ref_table === "wallet_transfers" && row.ref_id && <OtherParty transferId={row.ref_id} />}
          {row.note && <Detail label={t(texts.note)}>{business ? t(business) : row.note}</Detail>}
        </DetailList>
      </Card>
      {scenario && (
        <Card variant="inset" className="flex flex-col gap-2.5">
          <h3 className="font-semibold text-sm">{t(texts.scenario)}</h3>
          <Lines lines={scenario} />
        </Card>
      )}
      <Button
        variant="ghost"
        size="sm"
        aria-expanded={showsAdvanced}
        className="-my-1 justify-between px-4"
        onClick={() => setShowsAdvanced(!showsAdvanced)}
      >
        {t(texts.advanced)}
        <ChevronDown aria-hidden className={clsx("transition", showsAdvanced && "rotate-180")} />
      </Button>
      {showsAdvanced && (
        <Card variant="inset">
          <Lines lines={advancedLines(row)} className="font-mono text-xs" />
        </Card>
      )}
    </BottomSheet>
  );
}

/**
 * Mounted only for a row that refers to a wallet transfer, which keeps the query from running for
 * other entries. It draws nothing until the person is found, so the rest of the sheet does not
 * wait for it.
 */
function OtherParty({ transferId }: { transferId: string }) {
  const t = useText(textRule);
  const { accountId } = useAuthReady();
  // The account id goes along because the answer depends on who is looking: `isPayer` picks "paid
  // to" for the sender and "paid by" for the receiver.
  const { data: found } = useQuery(otherPartyQuery(transferId, accountId));
  if (!found) return null;

  // Either part may be absent. With both, the line reads "name · number"; with one, the filter
  // drops the gap and its separator.
  const { display_name: name, zumi_number: number } = found.person;
  return (
    <Detail label={t(found.isPayer ? texts.paidTo : texts.paidBy)}>
      {[name, number && formatZumiNumber(number)].filter(Boolean).join(" · ")}
    </Detail>
  );
}

/**
 * Lines without a value are skipped, and `empty:hidden` hides a list in which none is left. The
 * English label serves as the key, so it must be unique within one list.
 */
function Lines({ lines, className }: { lines: DetailLine[]; className?: string }) {
  const t = useText(textRule);
  const copy = useCopy(textRule);
  // Defined outside the loop because each line's own `copy`, the text to put on the clipboard,
  // hides the function of that name inside it. That text may differ from the `value` on display.
  const copyLine = (label: string, text: string) => copy(text, texts.copied(label));

  return (
    <DetailList className={clsx("empty:hidden", className)}>
      {lines.map(
        ({ label, value, copy }) =>
          value && (
            <Detail key={label.en} label={t(label)}>
              <span className="flex items-center justify-end gap-1">
                {value}
                {copy && (
                  <IconButton
                    size="sm"
                    icon={Copy}
                    label={`${t(texts.copy)} ${t(label)}`}
                    className="-my-1 -mr-2"
                    onClick={() => copyLine(t(label), copy)}
                  />
                )}
              </span>
            </Detail>
          ),
      )}
    </DetailList>
  );
}
