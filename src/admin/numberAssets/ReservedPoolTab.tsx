import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { Button } from "@/ui/actions/Button";
import { ListRow } from "@/ui/content/ListRow";
import { Select } from "@/ui/forms/Select";
import { FilterBar } from "../panelKit/controls/FilterBar";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { MetaLine, Mono } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { useConsoleText } from "../panelKit/useConsoleText";
import { type ReservedNumber, reservedNumbersQuery, sellReservedNumber } from "./api";
import { auctionTexts, poolTexts, refusals } from "./texts";
import { tierOptions } from "./tierOptions";

interface ReservedPoolTabProps {
  onListAuction(number: string): void;
}

export function ReservedPoolTab({ onListAuction }: ReservedPoolTabProps) {
  const t = useConsoleText();
  const [tier, setTier] = useState("");
  const [search, setSearch] = useState("");
  const numbers = useQuery(reservedNumbersQuery(tier, search));
  return (
    <>
      <FilterBar placeholder={poolTexts.search} onSearch={setSearch}>
        <Select
          aria-label={t(auctionTexts.tier)}
          className="w-32 shrink-0"
          options={[{ value: "", label: t(poolTexts.allTiers) }, ...tierOptions(2)]}
          value={tier}
          onValueChange={setTier}
        />
      </FilterBar>
      {numbers.data && <MetaLine>{t(poolTexts.count(numbers.data.length))}</MetaLine>}
      <QueryList query={numbers} empty={poolTexts.none}>
        {(reserved) => (
          <ReservedRow key={reserved.zumi_number} reserved={reserved} onListAuction={onListAuction} />
        )}
      </QueryList>
    </>
  );
}

function ReservedRow({ reserved, onListAuction }: ReservedPoolTabProps & { reserved: ReservedNumber }) {
  const t = useConsoleText();
  const number = reserved.zumi_number;
  const sell = useConsoleAction({
    run: () => sellReservedNumber(number),
    done: (price) => poolTexts.listed(number, price),
    refusals,
  });
  return (
    <ListRow
      title={<Mono>{number}</Mono>}
      description={`L${reserved.tier_level} · score ${reserved.score}`}
      trailing={
        <>
          <Button size="sm" variant="soft" loading={sell.isPending} onClick={() => sell.mutate()}>
            {t(poolTexts.sell)}
          </Button>
          <Button
            size="sm"
            variant="secondary"
            disabled={sell.isPending}
            onClick={() => onListAuction(number)}
          >
            {t(poolTexts.auction)}
          </Button>
        </>
      }
    />
  );
}
