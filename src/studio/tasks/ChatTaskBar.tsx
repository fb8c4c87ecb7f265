import { WandSparkles, X } from "lucide-react";
import { useText } from "@/core/language/useText";
import { confirm } from "@/ui/confirm";
import { IconButton } from "@/ui/IconButton";
import { IconTile } from "@/ui/IconTile";
import { useTaskMode } from "./TaskModeProvider";
import { taskTypeLabel } from "./taskTypeLabel";
import { texts } from "./texts";

/** Says which creation task the chat is in, since that changes what texts and files do, and offers the way out. */
export function ChatTaskBar() {
  const t = useText("zhOnly");
  const { currentTask, exitTask } = useTaskMode();
  if (!currentTask) return null;

  async function exit() {
    if (await confirm({ title: t(texts.exitQuestion), confirmLabel: t(texts.exit), danger: true }))
      await exitTask();
  }

  return (
    <div className="flex shrink-0 animate-fade-in items-center gap-2.5 border-b bg-surface py-0.5 pr-1 pl-3 md:pr-2">
      <IconTile icon={WandSparkles} size="sm" />
      <p className="min-w-0 flex-1 truncate font-medium text-sm">
        {t(texts.taskName(t(taskTypeLabel(currentTask.task_type))))}
      </p>
      <IconButton label={t(texts.exit)} icon={X} onClick={exit} />
    </div>
  );
}
