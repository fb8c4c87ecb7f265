/*
 * Lists the pageant events for administrators in a table that grows in steps of 20 rows. The
 * status can be changed in the table itself, while other changes are made on the edit page that
 * each row links to. A status change goes through updateEvent, which reloads the pageant queries,
 * and the table gets the new value from there rather than from local state.
 */
import { useMutation, useQuery } from "@tanstack/react-query";
import { Trophy } from "lucide-react";
import { toast } from "sonner";
import { toDateTimeLocal } from "@/core/format/dates";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { GrowingList } from "@/ui/content/GrowingList";
import { Table } from "@/ui/content/Table";
import { Select } from "@/ui/forms/Select";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { eventsQuery, type PageantEvent } from "../events/api";
import { eventPath } from "../events/paths";
import { updateEvent } from "./api";
import { STATUS_CHOICES } from "./form/eventForm";
import { editPath, LIST_PATH } from "./paths";
import { reportFailure } from "./reportFailure";

/** By the reader's clock, as in the form. */
const formatIsoDate = (at: string) => toDateTimeLocal(at).slice(0, 10);
/**
 * Null gives a dash. Otherwise the year is cut off, so 2026-03-05 becomes 03-05 and then 03/05; a
 * single replace is enough because only one hyphen is left.
 */
const formatMonthDay = (at: string | null) => (at ? formatIsoDate(at).slice(5).replace("-", "/") : "—");
/**
 * Each end is formatted by itself, so a period with no end set still shows its start, followed by
 * a dash in place of the end.
 */
const formatPeriod = (...ends: (string | null)[]) => ends.map(formatMonthDay).join(" - ");

/**
 * Saves as soon as a choice is made. The select shows event.status and not the choice, so it moves
 * only when the reload brings the changed row, and after a refusal the stored status is still on
 * show. It is disabled while a change is pending, so that a second choice cannot overtake the
 * first.
 */
function StatusChoice({ event }: { event: PageantEvent }) {
  const change = useMutation({
    // Beside the new status goes the one this row was drawn with, so the save knows on which value
    // the choice was based.
    mutationFn: (status: string) =>
      updateEvent(event.id, { edited: { status }, read: { status: event.status } }),
    // updateEvent waits for the reload before it resolves, so the toast comes after that and not
    // right after the write.
    onSuccess: () => toast.success("状态已更新"),
    onError: reportFailure,
  });
  return (
    <Select
      aria-label={`${event.name} 状态`}
      className="w-36"
      options={STATUS_CHOICES}
      value={event.status}
      disabled={change.isPending}
      onValueChange={(status) => change.mutate(status)}
    />
  );
}

/**
 * The edit page is addressed by the event's id, the public page by its slug.
 */
function EventLinks({ event }: { event: PageantEvent }) {
  return (
    <div className="flex items-center gap-3">
      <ButtonLink size="sm" variant="outline" to={editPath(event.id)}>
        编辑
      </ButtonLink>
      <ButtonLink size="sm" variant="link" to={eventPath(event.slug)}>
        查看公开页
      </ButtonLink>
    </div>
  );
}

/**
 * useQuery is called inside the JSX, which is allowed because it runs on each render; it must not
 * end up under a condition or in a callback. GrowingList hands only the rows drawn so far to the
 * table. The column for the finals keeps the year, while the two periods leave it out.
 */
export default function PageantAdminListPage() {
  return (
    <Page
      title="赛事管理"
      width="full"
      className="mx-auto w-full max-w-7xl"
      actions={
        <ButtonLink size="sm" to={`${LIST_PATH}/create`}>
          + 创建新赛事
        </ButtonLink>
      }
    >
      <QueryView query={useQuery(eventsQuery("all"))} empty={<EmptyState icon={Trophy} title="暂无赛事" />}>
        {(events) => (
          <GrowingList items={events} step={20}>
            {(drawn) => (
              <Table
                label="赛事管理"
                rows={drawn}
                rowKey={(event) => event.id}
                columns={[
                  {
                    header: "赛事名称",
                    cell: (event) => <span className="font-semibold">{event.name}</span>,
                  },
                  {
                    header: "slug",
                    cell: (event) => <span className="font-mono text-muted">{event.slug}</span>,
                  },
                  { header: "类型", cell: (event) => event.contest_type },
                  { header: "状态", cell: (event) => <StatusChoice event={event} /> },
                  {
                    header: "注册期",
                    cell: (event) => formatPeriod(event.registration_starts_at, event.registration_ends_at),
                  },
                  {
                    header: "投票期",
                    cell: (event) => formatPeriod(event.voting_starts_at, event.voting_ends_at),
                  },
                  { header: "决赛日", cell: (event) => formatIsoDate(event.finals_at) },
                  { header: "操作", cell: (event) => <EventLinks event={event} /> },
                ]}
              />
            )}
          </GrowingList>
        )}
      </QueryView>
    </Page>
  );
}
