import type { ReactNode } from "react";
import type { Text } from "@/core/language/text";
import { Card } from "@/ui/content/Card";
import { ListGroup } from "@/ui/content/ListRow";
import { EmptyState } from "@/ui/frame/EmptyState";
import { QueryView, type Read } from "@/ui/frame/QueryView";
import { useConsoleText } from "../useConsoleText";
import { CardGrid } from "./layout";

interface QueryListProps<Item> {
  query: Read<Item[]>;
  empty: Text;
  /** The items are cards, two abreast where there is room, instead of the rows of one card. */
  cards?: boolean;
  children(item: Item): ReactNode;
}

export function QueryList<Item>({ query, empty, cards, children }: QueryListProps<Item>) {
  const t = useConsoleText();
  const Frame = cards ? CardGrid : ListGroup;
  return (
    <QueryView
      query={query}
      empty={<EmptyState title={t(empty)} className="py-4" />}
      frame={(state) => <Card>{state}</Card>}
    >
      {(items) => <Frame>{items.map((item) => children(item))}</Frame>}
    </QueryView>
  );
}
