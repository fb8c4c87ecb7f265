import { useNavigate } from "react-router";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { useDraft } from "@/core/editing/useDraft";
import type { PageantEvent } from "../events/api";
import { createEvent } from "./api";
import { EMPTY_CONTEST_FORM } from "./form/eventForm";
import { PageantEventForm } from "./form/PageantEventForm";
import { editPath } from "./paths";
import { reportFailure } from "./reportFailure";

const NOTHING_STORED: Partial<PageantEvent> = {};

export default function PageantCreatePage() {
  const navigate = useNavigate();
  const event = useDraft(NOTHING_STORED, EMPTY_CONTEST_FORM);
  const create = useExclusiveMutation({
    mutationFn: createEvent,
    onSuccess({ id }) {
      toast.success("赛事已创建");
      navigate(editPath(id));
    },
    onError: reportFailure,
  });
  return (
    <PageantEventForm
      title="创建新赛事"
      event={event}
      submitLabel="创建赛事"
      isSubmitting={create.isPending}
      onSubmit={create.mutate}
    />
  );
}
