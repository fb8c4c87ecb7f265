import { BackendError, requireRows, unwrap } from "./outcome";

/** The most that one reply holds. */
export const ROWS_PER_REPLY = 1000;

interface OrderedRead<Item> {
  range(
    from: number,
    to: number,
  ): PromiseLike<{ data: Item[]; error: null } | { data: null; error: { message: string } }>;
}

/** Every row of a read, however many replies that takes. Its order must leave no ties. */
export async function readAllRows<Item>(read: () => OrderedRead<Item>): Promise<Item[]> {
  const rows: Item[] = [];
  // Ever more side by side, or thousands of rows would take as many steps as replies.
  for (let replies = 1; ; replies *= 2) {
    const from = rows.length;
    const pages = await Promise.all(
      Array.from({ length: replies }, (_, index) => from + index * ROWS_PER_REPLY).map((first) =>
        unwrap(read().range(first, first + ROWS_PER_REPLY - 1)),
      ),
    );
    rows.push(...pages.flat());
    if (pages.some((page) => page.length < ROWS_PER_REPLY)) return rows;
  }
}

/** A write that must match a row, which someone else may have changed or removed meanwhile. */
export const changeRows = <Item>(write: Parameters<typeof requireRows<Item>>[0]) =>
  unwrap(requireRows(write));

/** The `like` pattern of a text that stands anywhere, taken literally. */
export const containing = (text: string) => `%${text.replace(/[\\%_*]/g, "\\$&")}%`;

/** The options of a `select` that asks only how many rows there are. */
export const COUNT_ONLY = { count: "exact", head: true } as const;

export async function countOf(
  read: PromiseLike<{ count: number | null; error: { message: string } | null }>,
) {
  const { count, error } = await read;
  if (error) throw new BackendError(error);
  return count ?? 0;
}
