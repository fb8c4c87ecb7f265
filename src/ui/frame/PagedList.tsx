import { type ComponentProps, useEffect, useRef } from "react";
import { Button } from "../actions/Button";
import { useKitTexts } from "../KitTextsContext";
import { QueryView, type Read } from "./QueryView";

/** What is needed of an infinite query whose pages are lists of rows. */
export interface PagedRead<Row> extends Read<{ pages: Row[][] }> {
  hasNextPage: boolean;
  isFetching: boolean;
  isFetchingNextPage: boolean;
  isFetchNextPageError: boolean;
  fetchNextPage(): unknown;
}

interface PagedListProps<Row> extends Omit<ComponentProps<typeof QueryView<Row[]>>, "query"> {
  query: PagedRead<Row>;
  /** Reads the next page as the end comes into view, without a press. */
  endless?: boolean;
  moreLabel?: string;
}

/** A `QueryView` of all the rows read so far, and below it the way to the next page. */
export function PagedList<Row>({ query, endless, moreLabel, children, ...states }: PagedListProps<Row>) {
  return (
    <QueryView
      query={{ data: query.data?.pages.flat(), isError: query.isError, refetch: query.refetch }}
      {...states}
    >
      {(rows) => (
        <>
          {children(rows)}
          {query.hasNextPage && <NextPage query={query} endless={endless} moreLabel={moreLabel} />}
        </>
      )}
    </QueryView>
  );
}

function NextPage({ query, endless, moreLabel }: Omit<PagedListProps<unknown>, "children">) {
  const texts = useKitTexts();
  const button = useRef<HTMLButtonElement>(null);
  const { fetchNextPage, isFetching, isFetchingNextPage, isFetchNextPageError } = query;
  // After a failure only a press asks again, or a list that is offline would ask without end.
  const watching = endless && !isFetching && !isFetchNextPageError;

  useEffect(() => {
    if (!watching || !button.current) return;
    const observer = new IntersectionObserver((entries) => {
      if (entries.some((entry) => entry.isIntersecting)) fetchNextPage();
    });
    observer.observe(button.current);
    return () => observer.disconnect();
  }, [watching, fetchNextPage]);

  const failed = isFetchNextPageError && !isFetchingNextPage;
  const label = failed ? texts.retry : (moreLabel ?? texts.loadMore);
  return (
    <div className="flex shrink-0 flex-col gap-2">
      {failed && (
        <p role="alert" className="text-center text-danger text-sm">
          {texts.somethingWentWrong}
        </p>
      )}
      <Button ref={button} variant="outline" loading={isFetchingNextPage} onClick={() => fetchNextPage()}>
        {isFetchingNextPage ? `${texts.loading}…` : label}
      </Button>
    </div>
  );
}
