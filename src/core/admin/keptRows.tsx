import { createContext, type ReactNode, useContext, useState } from "react";
import { Badge } from "@/ui/content/Badge";
import { observable } from "../async/observable";
import { useObservable } from "../async/useObservable";
import { useText } from "../language/useText";

interface KeptRow<Item> {
  id: string;
  item: Item;
  /** It is in the list no longer, as a decided case leaves those that wait. */
  isGone: boolean;
}

/** What is new stands before whichever row follows it in the list. */
export function keepPlaces<Item>(rows: KeptRow<Item>[], items: Item[], idOf: (item: Item) => string) {
  const known = new Set(rows.map(({ id }) => id));
  const present = new Map<string, Item>();
  const newBefore = new Map<string, KeptRow<Item>[]>();
  let fresh: KeptRow<Item>[] = [];
  for (const item of items) {
    const id = idOf(item);
    if (known.has(id)) {
      present.set(id, item);
      newBefore.set(id, fresh);
      fresh = [];
    } else fresh.push({ id, item, isGone: false });
  }
  return [
    ...rows.flatMap(({ id, item }) => [
      ...(newBefore.get(id) ?? []),
      { id, item: present.get(id) ?? item, isGone: !present.has(id) },
    ]),
    ...fresh,
  ];
}

const openings = observable(0);

/** Has the lists on screen begun afresh, as when they are opened: for a button that reads them again. */
export const reopenLists = () => openings.set(openings.get() + 1);

/**
 * The rows of a list in which things are decided. Each keeps its place until the list is opened or refreshed, or a second
 * press would meet the next case, which had moved under the finger.
 */
export function useKeptRows<Item>(items: Item[], idOf: (item: Item) => string) {
  const opening = useObservable(openings);
  const [kept, setKept] = useState(() => ({ opening, items, rows: keepPlaces([], items, idOf) }));
  if (kept.opening !== opening || kept.items !== items) {
    const rows = kept.opening === opening ? kept.rows : [];
    setKept({ opening, items, rows: keepPlaces(rows, items, idOf) });
  }
  return kept.rows;
}

const VerdictContext = createContext<(verdict: string) => void>(() => {});

/** Tells the row around the caller what was decided there, for when it has left the list. */
export const useVerdict = () => useContext(VerdictContext);

const gone = { en: "No longer in this list", zh: "已不在此列表中" };

/** Around each row of `useKeptRows`. One that has left keeps its height, and shows the verdict in place of its buttons. */
export function KeptRow({ isGone, children }: { isGone: boolean; children: ReactNode }) {
  const t = useText("zhAndTw");
  const [verdict, setVerdict] = useState("");
  return (
    <VerdictContext value={setVerdict}>
      <div className="relative min-w-0">
        <div
          inert={isGone}
          className="inert:opacity-50 inert:[&_:is(a,button,input,select,textarea)]:invisible"
        >
          {children}
        </div>
        {isGone && (
          <Badge variant="secondary" className="absolute right-4 bottom-4">
            {verdict || t(gone)}
          </Badge>
        )}
      </div>
    </VerdictContext>
  );
}
