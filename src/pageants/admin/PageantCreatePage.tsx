import { useNavigate } from "react-router";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { Page } from "@/ui/frame/Page";
import { createEvent } from "./api";
import { EMPTY_CONTEST_FORM } from "./form/eventForm";
import { PageantEventForm } from "./form/PageantEventForm";
import { editPath, LIST_PATH } from "./paths";
import { reportFailure } from "./reportFailure";

export default function PageantCreatePage() {
  const navigate = useNavigate();
  const create = useExclusiveMutation({
    mutationFn: createEvent,
    onSuccess({ id }) {
      toast.success("赛事已创建");
      navigate(editPath(id));
    },
    onError: reportFailure,
  });
  return (
    <Page title="创建新赛事" alwaysBackTo={LIST_PATH}>
      <PageantEventForm
        initial={EMPTY_CONTEST_FORM}
        submitLabel="创建赛事"
        isSubmitting={create.isPending}
        onSubmit={create.mutate}
      />
    </Page>
  );
}
