import type { ReactNode } from "react";
import { ErrorState } from "./ErrorState";
import { LoadingState } from "./LoadingState";

/** What is needed of a query. `data` is undefined until a read has succeeded. */
export interface Read<Data> {
  data: Data | undefined;
  isError: boolean;
  refetch(): unknown;
}

interface QueryViewProps<Data> {
  query: Read<Data>;
  /** In place of `LoadingState`: a `Skeleton` in the shape of what comes. */
  loading?: ReactNode;
  /** Drawn for null, and for a list without rows. */
  empty?: ReactNode;
  /** For data that is empty in some other way. */
  isEmpty?(data: NonNullable<Data>): boolean;
  /** Goes around loading, failure and emptiness, when the data brings its own page or card. */
  frame?(state: ReactNode): ReactNode;
  children(data: NonNullable<Data>): ReactNode;
}

const hasNoRows = (data: unknown) => Array.isArray(data) && data.length === 0;

/**
 * Draws a query's data, or else its loading, its failure with a retry, or its emptiness. Rows stay on
 * screen when a refresh fails, but "there is nothing" is only ever said after a read that succeeded.
 */
export function QueryView<Data>({
  query: { data, isError, refetch },
  loading = <LoadingState />,
  empty,
  isEmpty = hasNoRows,
  frame = (state) => state,
  children,
}: QueryViewProps<Data>) {
  const hasData = data !== undefined && data !== null;
  if (hasData && !isEmpty(data)) return children(data);
  if (isError) return frame(<ErrorState onRetry={refetch} />);
  if (data === undefined) return frame(loading);
  return hasData && empty === undefined ? children(data) : frame(empty);
}
