import { useQuery } from "@tanstack/react-query";
import { CircleCheck, CircleX, Clock, History } from "lucide-react";
import { EmptyPast, HiddenPastNotice } from "@/core/auth/HiddenPast";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { ListRow } from "@/ui/content/ListRow";
import { QueryView } from "@/ui/frame/QueryView";
import { Dialog } from "@/ui/overlays/Dialog";
import { type ChatTask, isResumable } from "./chatTask";
import { useTaskMode } from "./TaskModeProvider";
import { TaskTypeTile } from "./TaskTypeTile";
import { taskTypeName } from "./taskTypeLabel";
import { texts } from "./texts";

function taskHistoryStatus({ status }: ChatTask) {
  if (status === "completed")
    return { icon: CircleCheck, variant: "success", label: texts.completed } as const;
  if (status === "cancelled") return { icon: CircleX, variant: "secondary", label: texts.cancelled } as const;
  return { icon: Clock, variant: "warning", label: texts.inProgress } as const;
}

function HistoryRow({
  task,
  isCurrent,
  onResume,
}: {
  task: ChatTask;
  isCurrent: boolean;
  onResume: () => void;
}) {
  const t = useText();
  const formatDate = useFormatDate();
  const { label, ...chip } = taskHistoryStatus(task);
  return (
    <ListRow
      leading={<TaskTypeTile type={task.task_type} />}
      title={
        <>
          {t(taskTypeName(task.task_type))} {isCurrent && <Badge variant="accent">{t(texts.current)}</Badge>}
        </>
      }
      description={
        <span className="text-xs">
          {formatDate(task.updated_at, "monthDayTime")} · {t(texts.step)} {task.current_step}/
          {task.total_steps}
        </span>
      }
      value={<Badge {...chip}>{t(label)}</Badge>}
      selected={isCurrent}
      disabled={!isResumable(task)}
      onClick={isCurrent ? undefined : onResume}
    />
  );
}

function HistoryList({ onClose }: { onClose: () => void }) {
  const t = useText();
  const { currentTask, refreshHistory, resumeTask } = useTaskMode();
  // Kept for no time, so that each opening shows only what is true now.
  const history = useQuery({ queryKey: ["task-history"], queryFn: refreshHistory, gcTime: 0 });
  return (
    <QueryView query={history} empty={<EmptyPast icon={History} title={t(texts.noTasks)} />}>
      {(tasks) => (
        <div className="divide-y">
          <HiddenPastNotice className="m-4" />
          {tasks.map((task) => (
            <HistoryRow
              key={task.id}
              task={task}
              isCurrent={task.id === currentTask?.id}
              onResume={() => resumeTask(task.id).then(onClose)}
            />
          ))}
        </div>
      )}
    </QueryView>
  );
}

interface TaskHistoryDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
}

export function TaskHistoryDialog({ open, onOpenChange }: TaskHistoryDialogProps) {
  const t = useText();
  return (
    <Dialog open={open} onOpenChange={onOpenChange} title={t(texts.history)} bleed>
      <HistoryList onClose={() => onOpenChange(false)} />
    </Dialog>
  );
}
