/*
 * Offers an empty event form, stores what is submitted as a new event and then moves on to that
 * event's edit page. The work is done by the newEvent deed, which can hand its columns back to the
 * form through restore.
 */
import { toast } from "sonner";
import { useDeed } from "@/core/deeds/useDeed";
import { useDraft } from "@/core/editing/useDraft";
import { useNavigate } from "@/ui/frame/useNavigate";
import type { PageantEvent } from "../events/api";
import { newEvent } from "./api";
import { EMPTY_CONTEST_FORM, formValuesOf } from "./form/eventForm";
import { PageantEventForm } from "./form/PageantEventForm";
import { editPath } from "./paths";
import { reportFailure } from "./reportFailure";

/**
 * Kept outside the component, so that useDraft gets the same object on each render.
 */
const NOTHING_STORED: Partial<PageantEvent> = {};

export default function PageantCreatePage() {
  const navigate = useNavigate();
  const event = useDraft(NOTHING_STORED, EMPTY_CONTEST_FORM);
  const create = useDeed(newEvent(), {
    // The draft holds form values and not columns, so the columns are converted before they go
    // back in.
    restore: (columns) => event.edit(formValuesOf(columns)),
    onDone({ id }) {
      toast.success("赛事已创建");
      navigate(editPath(id));
    },
    onRefused: ({ error }) => reportFailure(error),
  });
  // The form counts as submitting after success too, which keeps the button busy until the
  // navigation has left the page.
  return (
    <PageantEventForm
      title="创建新赛事"
      event={event}
      submitLabel="创建赛事"
      isSubmitting={create.isPending || create.isSuccess}
      onSubmit={create.mutate}
    />
  );
}
