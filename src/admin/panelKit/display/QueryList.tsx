import { type ReactElement, useState } from "react";
import { KeptRow, useKeptRows } from "@/core/admin/keptRows";
import type { Text } from "@/core/language/text";
import { Card } from "@/ui/content/Card";
import { GrowingList } from "@/ui/content/GrowingList";
import { ListGroup } from "@/ui/content/ListRow";
import { SearchInput } from "@/ui/forms/SearchInput";
import { EmptyState } from "@/ui/frame/EmptyState";
import { QueryView, type Read } from "@/ui/frame/QueryView";
import { withoutAccents } from "../../../../supabase/functions/_shared/catalogues/withoutAccents";
import { words } from "../texts";
import { useConsoleText } from "../useConsoleText";
import { CardGrid } from "./layout";

/** What fills a tall window, and is drawn before the rest. */
const FIRST_CARDS = 8;
const FIRST_ROWS = 30;

interface ItemListProps<Item> {
  items: Item[];
  /** The items are cards, two abreast where there is room, instead of the rows of one card. */
  cards?: boolean;
  /** What to find an item by. A list that is too long to be drawn at once then has a search field. */
  searchIn?(item: Item): string;
  /** Something stands below the list, which grows by a button then. */
  byPress?: boolean;
  /** The read gets no more than the newest so many, and the list says so. */
  newest?: number;
  /** Its key tells an item from all others. */
  children(item: Item): ReactElement;
}

/** A console's list, which may hold thousands. Whatever is decided in it keeps its place. */
export function ItemList<Item>({ items, cards, searchIn, byPress, newest, children }: ItemListProps<Item>) {
  const t = useConsoleText();
  const [search, setSearch] = useState("");
  const Frame = cards ? CardGrid : ListGroup;
  const step = cards ? FIRST_CARDS : FIRST_ROWS;
  const wanted = withoutAccents(search.trim());
  const rows = useKeptRows(items, (item) => String(children(item).key));
  const found =
    wanted && searchIn ? rows.filter(({ item }) => withoutAccents(searchIn(item)).includes(wanted)) : rows;
  const isSearched = searchIn && (items.length > step || search !== "");
  return (
    <>
      {isSearched && <SearchInput value={search} onValueChange={setSearch} />}
      {found.length === 0 ? (
        <EmptyState title={t(words.nothingFound)} className="py-4" />
      ) : (
        <GrowingList
          items={found}
          step={step}
          byPress={byPress}
          end={
            newest === items.length && (
              <p className="text-center text-muted text-sm">{t(words.onlyNewest(newest))}</p>
            )
          }
        >
          {(shown) => (
            <Frame>
              {shown.map(({ id, item, isGone }) => (
                <KeptRow key={id} isGone={isGone}>
                  {children(item)}
                </KeptRow>
              ))}
            </Frame>
          )}
        </GrowingList>
      )}
    </>
  );
}

interface QueryListProps<Item> extends Omit<ItemListProps<Item>, "items"> {
  query: Read<Item[]>;
  empty: Text;
}

export function QueryList<Item>({ query, empty, ...list }: QueryListProps<Item>) {
  const t = useConsoleText();
  return (
    <QueryView
      query={query}
      empty={<EmptyState title={t(empty)} className="py-4" />}
      frame={(state) => <Card>{state}</Card>}
    >
      {(items) => <ItemList items={items} {...list} />}
    </QueryView>
  );
}
