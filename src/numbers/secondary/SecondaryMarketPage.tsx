/*
 * Lists the numbers that users resell, with a search box, sort chips and tier chips. One query
 * fetches the rows, and filtering and sorting happen on the client in its select step, so changing
 * the search, sort or tier works on the cached rows without a new key or request. Each row links
 * to its listing, and the seller's own rows also carry a badge and a button that takes them off
 * sale.
 */
import { useQuery } from "@tanstack/react-query";
import { Tag } from "lucide-react";
import { useState } from "react";
import { serverNow } from "@/core/async/serverClock";
import { useAuth } from "@/core/auth/AuthProvider";
import { formatUsd } from "@/core/format/usd";
import { normalizeCallNumber } from "@/core/identity/zumiNumber";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { Badge } from "@/ui/content/Badge";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { SearchInput } from "@/ui/forms/SearchInput";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import type { NumberRow } from "../listings/api";
import { tierLabel } from "../listings/grades";
import { NumberText, Price, TierBadge } from "../listings/NumberParts";
import { listingPath, MARKET_PATH, MY_NUMBERS_PATH } from "../listings/paths";
import { byPrice } from "../listings/rules";
import { UnlistButton } from "../selling/UnlistButton";
import { resalesQuery } from "./api";
import { texts } from "./texts";

/**
 * Null stands for no tier filter and is drawn as the chip for all tiers.
 */
const TIER_FILTER_OPTIONS = [null, 9, 8, 7, 6, 5, 4, 3, 2, 1];

/**
 * Milliseconds of the listing time, or of the creation time where that is null. A row with neither
 * gives 0, which puts it last under newest and makes ResaleRow leave out the age.
 */
const listedAt = (row: NumberRow) => new Date(row.listed_at ?? row.created_at ?? 0).getTime();

/**
 * compare keeps to the contract of Array.sort: a negative result puts a before b.
 */
type Sort = { key: string; label: Text; compare: (a: NumberRow, b: NumberRow) => number };

/**
 * A constant of its own because it is also the initial sort. The chips mark the chosen option by
 * object identity, so the state has to hold the very object that stands in SORTS.
 */
const NEWEST: Sort = {
  key: "newest",
  label: { en: "Newest", zh: "最新" },
  compare: (a, b) => listedAt(b) - listedAt(a),
};
const SORTS: Sort[] = [
  NEWEST,
  { key: "price_asc", label: { en: "Price ↑", zh: "价格 ↑" }, compare: byPrice("rising") },
  { key: "price_desc", label: { en: "Price ↓", zh: "价格 ↓" }, compare: byPrice("falling") },
  {
    key: "tier_desc",
    label: { en: "Tier", zh: "等级" },
    // Highest tier first. A row without a tier counts as 0 here and so comes after tier 1.
    compare: (a, b) => (b.tier_level ?? 0) - (a.tier_level ?? 0),
  },
];

/**
 * Rounds down to whole hours and then to whole days: 50 hours reads as 2 days, 23 hours stays in
 * hours, and less than one hour is just now. The age is measured by serverNow rather than the
 * device's clock. A listing time slightly ahead of it gives negative hours, which also end at just
 * now.
 */
function listedAgo(row: NumberRow): Text {
  const hours = Math.floor((serverNow() - listedAt(row)) / 3_600_000);
  if (hours >= 24) return texts.daysAgo(Math.floor(hours / 24));
  return hours >= 1 ? texts.hoursAgo(hours) : texts.justNow;
}

export default function SecondaryMarketPage() {
  const t = useText();
  const [search, setSearch] = useState("");
  const [sort, setSort] = useState(NEWEST);
  const [tier, setTier] = useState<number | null>(null);
  const resales = useQuery({
    ...resalesQuery,
    // The filter comes first and makes a new array, so that sort, which works in place, leaves the
    // cached rows in their own order. A row must match both conditions: the typed digits may stand
    // anywhere in the number, and a missing tier counts as tier 1.
    select: (rows) =>
      rows
        .filter(
          (row) =>
            row.zumi_number.includes(normalizeCallNumber(search)) &&
            (!tier || (row.tier_level ?? 1) === tier),
        )
        .sort(sort.compare),
  });

  return (
    <Page
      title={t(texts.title)}
      backFallback={MARKET_PATH}
      actions={
        <ButtonLink to={MY_NUMBERS_PATH} variant="soft" size="sm">
          {t(texts.sell)}
        </ButtonLink>
      }
      toolbar={
        <SearchInput
          value={search}
          onValueChange={setSearch}
          placeholder={t(texts.search)}
          inputMode="numeric"
        />
      }
    >
      <div className="flex flex-col gap-2">
        <ChipRow className="items-center">
          <span className="shrink-0 text-muted text-xs">{t(texts.sort)}</span>
          {SORTS.map((option) => (
            <Chip key={option.key} selected={option === sort} onClick={() => setSort(option)}>
              {t(option.label)}
            </Chip>
          ))}
        </ChipRow>
        <ChipRow>
          {TIER_FILTER_OPTIONS.map((option) => (
            <Chip key={option} selected={option === tier} onClick={() => setTier(option)}>
              {option ? tierLabel(option) : t(texts.all)}
            </Chip>
          ))}
        </ChipRow>
      </div>
      <QueryView query={resales} empty={<EmptyState icon={Tag} title={t(texts.none)} />}>
        {(rows) => (
          <ListGroup>
            {rows.map((row) => (
              <ResaleRow key={row.id} row={row} />
            ))}
          </ListGroup>
        )}
      </QueryView>
    </Page>
  );
}

/**
 * A null price is shown as the open price text, while a price of 0 would still be formatted as an
 * amount. The age is dropped when listedAt gives 0, since it would otherwise be counted from 1970.
 */
function ResaleRow({ row }: { row: NumberRow }) {
  const t = useText();
  // The badge and the unlist button hang on the seller's id. A visitor who is not signed in has no
  // id and sees neither on a row with a seller.
  const isMine = useAuth().user?.id === row.seller_id;
  return (
    <ListRow
      to={listingPath(row.id)}
      chevron={false}
      title={<NumberText number={row.zumi_number} />}
      description={
        <span className="mt-1 flex flex-wrap items-center gap-1.5 text-xs">
          <TierBadge tier={row.tier_level} />
          {listedAt(row) > 0 && t(listedAgo(row))}
          {isMine && <Badge variant="accent">{t(texts.mine)}</Badge>}
        </span>
      }
      value={<Price>{row.price === null ? t(texts.openPrice) : formatUsd(row.price)}</Price>}
      trailing={isMine && <UnlistButton row={row} askFirst />}
    />
  );
}
