import { formatUsd } from "@/core/format/usd";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { GrowingList } from "@/ui/content/GrowingList";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Section } from "@/ui/frame/Section";
import type { NumberRow } from "../listings/api";
import { GRADE_COLORS, gradeOf, NUMBER_GRADE_BADGES, NUMBER_GRADE_ORDER } from "../listings/grades";
import { NumberText, Price } from "../listings/NumberParts";
import { auctionsOfPath } from "../listings/paths";
import { byPrice } from "../listings/rules";
import type { PurchaseListing, PurchaseMode } from "../purchase/api";
import type { Market } from "./api";
import { MarketSearchHelper } from "./MarketSearchHelper";
import { NUMBER_KIND_LABELS, texts } from "./texts";

/** The platform may stock thousands. */
const FIRST_ROWS = 100;

type StockedNumber = Market["stock"][number];

interface BuyTabProps {
  market: Market;
  search: string;
  onPick: (row: PurchaseListing, mode: PurchaseMode) => void;
}

export function BuyTab({ market, search, onPick }: BuyTabProps) {
  const t = useText();
  const matches = (row: StockedNumber) => row.zumi_number.includes(search);
  const stock = market.stock.filter(matches).sort(byPrice("rising"));
  const listings = market.listings.filter(matches);
  if (stock.length + listings.length === 0) return <MarketSearchHelper search={search} />;

  return (
    <>
      {NUMBER_GRADE_ORDER.map((grade) => {
        const rows = stock.filter((row) => gradeOf(row.premium_level) === grade);
        if (rows.length === 0) return null;
        const title = (
          <span className="flex items-center gap-2">
            <Badge className={GRADE_COLORS[grade]}>{grade}</Badge>
            {t(NUMBER_GRADE_BADGES[grade])} <span className="font-normal text-muted">· {rows.length}</span>
          </span>
        );
        return (
          <Section key={grade} title={title}>
            <GrowingList items={rows} step={FIRST_ROWS} byPress>
              {(shown) => (
                <ListGroup>
                  {shown.map((row) => (
                    <StockRow key={row.id} row={row} onPick={() => onPick(row, "first_hand")} />
                  ))}
                </ListGroup>
              )}
            </GrowingList>
          </Section>
        );
      })}
      {listings.length > 0 && (
        <Section title={t(texts.userListings)}>
          <GrowingList items={listings} step={FIRST_ROWS}>
            {(shown) => (
              <ListGroup>
                {shown.map((row) => (
                  <ListingRow key={row.id} row={row} onPick={() => onPick(row, "buy")} />
                ))}
              </ListGroup>
            )}
          </GrowingList>
        </Section>
      )}
    </>
  );
}

interface RowProps<Row> {
  row: Row;
  onPick: () => void;
}

function StockRow({ row, onPick }: RowProps<StockedNumber>) {
  const t = useText();
  const title = <NumberText number={row.zumi_number} />;
  if (gradeOf(row.premium_level) === "S") {
    const bid = <span className="font-semibold text-warning">{t(texts.bidNow)}</span>;
    return <ListRow title={title} value={bid} to={auctionsOfPath(row.zumi_number)} chevron={false} />;
  }
  const value = row.price ? <Price>{formatUsd(row.price)}</Price> : <i>{t(texts.pricePending)}</i>;
  return <ListRow title={title} value={value} disabled={!row.price} onClick={onPick} />;
}

function ListingRow({ row, onPick }: RowProps<NumberRow>) {
  const t = useText();
  const kind = NUMBER_KIND_LABELS[row.number_type ?? ""];
  const title = (
    <span className="flex flex-wrap items-center gap-x-2 gap-y-1">
      <NumberText number={row.zumi_number} />
      {kind && <Badge variant="warning">{t(kind)}</Badge>}
    </span>
  );
  return (
    <ListRow title={title} value={<Price>{formatUsd(row.price ?? 0, "cents")}</Price>} onClick={onPick} />
  );
}
