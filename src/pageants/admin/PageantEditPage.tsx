/*
 * Loads one event by the id in the URL and edits it in the form that creating an event also uses.
 * QueryView draws the other states in a plain page, and EditForm is mounted only once the row is
 * there, so its draft can start from the stored values. An id without an event leads back to the
 * list.
 */
import { useMutation, useQuery } from "@tanstack/react-query";
import { useEffect } from "react";
import { useParams } from "react-router";
import { toast } from "sonner";
import { useDraft } from "@/core/editing/useDraft";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { useNavigate } from "@/ui/frame/useNavigate";
import type { PageantEvent } from "../events/api";
import { eventByIdQuery, updateEvent } from "./api";
import { type EventColumns, type EventFormValues, formValuesOf } from "./form/eventForm";
import { PageantEventForm } from "./form/PageantEventForm";
import { LIST_PATH } from "./paths";
import { reportFailure } from "./reportFailure";

const TITLE = "编辑赛事";

export default function PageantEditPage() {
  const { id = "" } = useParams();
  const navigate = useNavigate();
  const event = useQuery(eventByIdQuery(id));
  useEffect(() => {
    // Only null says that there is no such event; undefined means that no answer has come yet or
    // that the read failed.
    if (event.data !== null) return;
    toast.error("未找到赛事");
    // Replacing the history entry keeps the back button from returning to this address, which
    // would only send the reader away again.
    navigate(LIST_PATH, { replace: true });
  }, [event.data, navigate]);

  return (
    <QueryView
      query={event}
      frame={(state) => (
        <Page title={TITLE} alwaysBackTo={LIST_PATH}>
          {state}
        </Page>
      )}
    >
      {(row) => <EditForm key={row.id} stored={row} />}
    </QueryView>
  );
}

/**
 * The parent sets the row's id as key, so another event gets a fresh draft. When the same event is
 * read again, the component stays mounted and receives the new row as stored.
 */
function EditForm({ stored }: { stored: PageantEvent }) {
  const event = useDraft<Partial<PageantEvent>, EventFormValues>(stored, formValuesOf(stored));
  const save = useMutation({
    mutationFn: (columns: EventColumns) => updateEvent(stored.id, event.toSave(columns)),
    onSuccess() {
      // Reached only when the update went through. After a failure the draft is not marked as
      // saved, and the form can be submitted again.
      event.saved();
      toast.success("已保存");
    },
    onError: reportFailure,
  });
  return (
    <PageantEventForm
      title={TITLE}
      event={event}
      slugLocked
      submitLabel="保存修改"
      isSubmitting={save.isPending}
      onSubmit={save.mutate}
    />
  );
}
