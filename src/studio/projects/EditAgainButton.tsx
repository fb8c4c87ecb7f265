import { Pencil } from "lucide-react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure } from "@/core/backend/explainFailure";
import { queryClient } from "@/core/backend/queryClient";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { confirm } from "@/ui/overlays/confirm";
import { attachAgain, attachmentsQuery } from "../attachments/api";
import { type ChatTask, draftOf, isTaskType } from "../tasks/chatTask";
import { panelTexts } from "../tasks/panelTexts";
import { useTaskMode } from "../tasks/TaskModeProvider";
import { isOver } from "./api";

interface EditAgainButtonProps {
  task: ChatTask;
  project: { status: string };
  /** Puts what the project was ordered with into the form. */
  onFillIn: () => void;
}

/** For whoever notices a wrong choice after the order: leads back to the form, with their words, choices and files. */
export function EditAgainButton({ task, project, onFillIn }: EditAgainButtonProps) {
  const t = useText();
  const { getCurrentTask, exitTask, switchTask } = useTaskMode();
  const underWay = !isOver(project);
  const { task_type } = task;
  const { wish = null } = draftOf(task);
  const edit = useExclusiveMutation({
    async mutationFn() {
      if (!isTaskType(task_type)) return;
      const question = {
        title: t(panelTexts.stopQuestion),
        description: t(panelTexts.stopHint),
        confirmLabel: t(panelTexts.stopAndEdit),
        cancelLabel: t(panelTexts.goOn),
      };
      if (underWay && !(await confirm(question))) return;
      const files = await queryClient.fetchQuery(attachmentsQuery(task.id));
      onFillIn();
      if (getCurrentTask()?.id === task.id) await exitTask();
      // It could not be left, which has been told.
      if (getCurrentTask()?.id === task.id) return;
      // In a task of its own, since a step of the old one's work may still be ending.
      const next = await switchTask({ task_type, source: "manual_new", draft_data: { wish } });
      if (next) await attachAgain(next.id, files);
    },
    onError: (error) => toast.error(explainFailure(error)),
  });
  return (
    <Button size="sm" variant="outline" icon={Pencil} loading={edit.isPending} onClick={() => edit.mutate()}>
      {t(underWay ? panelTexts.stopAndEdit : panelTexts.editAgain)}
    </Button>
  );
}
