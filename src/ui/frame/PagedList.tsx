/*
 * Shows the pages of an infinite query as one list, with a button for the next page below it.
 * `QueryView` deals with the states of the read as a whole, while `NextPage` shows the progress
 * and failure of a further page, so the rows already there can stay on screen.
 */
import type { ComponentProps } from "react";
import { Button } from "../actions/Button";
import { useKitTexts } from "../KitTextsContext";
import { QueryView, type Read } from "./QueryView";

/** What is needed of an infinite query whose pages are lists of rows. */
export interface PagedRead<Row> extends Read<{ pages: Row[][] }> {
  hasNextPage: boolean;
  isFetchingNextPage: boolean;
  isFetchNextPageError: boolean;
  fetchNextPage(): unknown;
}

interface PagedListProps<Row> extends Omit<ComponentProps<typeof QueryView<Row[]>>, "query"> {
  query: PagedRead<Row>;
  moreLabel?: string;
}

/** A `QueryView` of all the rows read so far, and below it the way to the next page. */
export function PagedList<Row>({ query, moreLabel, children, ...states }: PagedListProps<Row>) {
  // Pages [[a, b], [c]] reach `children` as [a, b, c]. Before the first page has come, `data`
  // stays undefined instead of turning into an empty list, which would look like a read that found
  // nothing.
  return (
    <QueryView
      query={{ data: query.data?.pages.flat(), isError: query.isError, refetch: query.refetch }}
      {...states}
    >
      {(rows) => (
        <>
          {children(rows)}
          {query.hasNextPage && <NextPage query={query} moreLabel={moreLabel} />}
        </>
      )}
    </QueryView>
  );
}

function NextPage({ query, moreLabel }: Omit<PagedListProps<unknown>, "children">) {
  const texts = useKitTexts();
  const { fetchNextPage, isFetchingNextPage, isFetchNextPageError } = query;
  // A retry in progress hides the earlier failure, so the message and the loading button never
  // show together.
  const failed = isFetchNextPageError && !isFetchingNextPage;
  const label = failed ? texts.retry : (moreLabel ?? texts.loadMore);
  return (
    <div className="flex shrink-0 flex-col gap-2">
      {failed && (
        <p role="alert" className="text-center text-danger text-sm">
          {texts.somethingWentWrong}
        </p>
      )}
      <Button variant="outline" loading={isFetchingNextPage} onClick={() => fetchNextPage()}>
        {isFetchingNextPage ? `${texts.loading}…` : label}
      </Button>
    </div>
  );
}
