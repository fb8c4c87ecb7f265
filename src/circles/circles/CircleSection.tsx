/*
 * Loads one circle's members with an infinite query and lays them out under a coloured heading.
 * The pages go to `PagedList`, and the caller's `children` function turns each member into a row,
 * so different pages can share the loading and the empty state.
 */
import { useInfiniteQuery } from "@tanstack/react-query";
import { clsx } from "clsx";
import type { ReactNode } from "react";
import { ListGroup } from "@/ui/content/ListRow";
import { PagedList } from "@/ui/frame/PagedList";
import { Section } from "@/ui/frame/Section";
import { type CircleLevel, type CircleMember, membersQuery, type TeamFilter } from "./api";

interface CircleSectionProps {
  level: CircleLevel;
  filter?: TeamFilter;
  title: string;
  empty: ReactNode;
  /**
   * The returned element must carry its own key, as the rows are mapped without adding one.
   */
  children(member: CircleMember): ReactNode;
}

/** One circle under its heading, page by page. */
export function CircleSection({ level, filter, title, empty, children }: CircleSectionProps) {
  // Level and filter are both in the query key, so another filter is another list, loaded from its
  // first page.
  const members = useInfiniteQuery(membersQuery(level, filter));

  return (
    <Section
      title={
        <span className="flex items-center gap-2 tabular-nums">
          <span className={clsx("size-2 shrink-0 rounded-full", level === 1 ? "bg-success" : "bg-warning")} />
          {title}
        </span>
      }
    >
      <PagedList
        query={members}
        empty={
          <div
            data-empty
            className="flex flex-col items-center gap-4 rounded-card border border-line-strong border-dashed px-6 py-8 text-center text-muted text-sm"
          >
            {empty}
          </div>
        }
      >
        {(rows) => <ListGroup>{rows.map((member) => children(member))}</ListGroup>}
      </PagedList>
    </Section>
  );
}
