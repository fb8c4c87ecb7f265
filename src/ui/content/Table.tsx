/*
 * Renders rows of any type as a table that scrolls sideways when it is too wide. The columns drive
 * both halves: each supplies a heading and a function that turns a row into the content of its
 * cell. With no rows, the headings still stand.
 */
import { clsx } from "clsx";
import type { Key, ReactNode } from "react";

interface Column<Row> {
  /**
   * Also serves as the React key in the head and in each row, so two columns of one table must not
   * share a header.
   */
  header: string;
  cell: (row: Row) => ReactNode;
  /** Figures go to the end. */
  align?: "start" | "end";
}

interface TableProps<Row> {
  label: string;
  columns: readonly Column<Row>[];
  rows: readonly Row[];
  /**
   * Must tell the rows apart and stay the same for a row between renders, or React may reuse the
   * wrong row's elements.
   */
  rowKey: (row: Row) => Key;
  className?: string;
}

export function Table<Row>({ label, columns, rows, rowKey, className }: TableProps<Row>) {
  // Used for headings and cells alike, so that they line up; a column without `align` goes to the
  // left.
  const alignment = ({ align }: Column<Row>) => (align === "end" ? "text-right" : "text-left");
  return (
    <div
      // biome-ignore lint/a11y/noNoninteractiveTabindex: a wide table must scroll by keyboard too
      tabIndex={0}
      className={clsx(
        "scroll-hint-x shrink-0 overflow-x-auto rounded-card border bg-surface shadow-card",
        className,
      )}
    >
      <table aria-label={label} className="w-full whitespace-nowrap text-sm tabular-nums">
        <thead>
          <tr>
            {columns.map((column) => (
              <th
                key={column.header}
                scope="col"
                className={clsx("px-4 py-3 font-medium text-subtle text-xs", alignment(column))}
              >
                {column.header}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {rows.map((row) => (
            <tr key={rowKey(row)} className="border-t transition-colors hover:bg-fill">
              {columns.map((column) => (
                <td key={column.header} className={clsx("px-4 py-3", alignment(column))}>
                  {column.cell(row)}
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  );
}
