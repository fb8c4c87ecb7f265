import { clsx } from "clsx";
import { History, X } from "lucide-react";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import type { ChatTask } from "./chatTask";
import { useTaskMode } from "./TaskModeProvider";
import { TaskTypeTile } from "./TaskTypeTile";
import { taskBarAppearance } from "./taskBarAppearance";
import { texts } from "./texts";
import { useCloseTask } from "./useCloseTask";

function StepDots({ task: { current_step, total_steps }, tint }: { task: ChatTask; tint: string }) {
  const steps = Array.from({ length: total_steps }, (_, index) => index + 1);
  return (
    <div
      role="progressbar"
      aria-label="task progress"
      aria-valuenow={current_step}
      aria-valuemax={total_steps}
      className="flex items-center gap-1"
    >
      {steps.map((step) => (
        <span
          key={step}
          className={clsx(
            "h-1.5 rounded-full bg-fill-strong transition-[width]",
            step === current_step ? "w-4" : "w-1.5",
          )}
          style={step <= current_step ? { backgroundColor: tint } : undefined}
        />
      ))}
      <span className="ml-1 text-muted text-xs tabular-nums">
        {current_step}/{total_steps}
      </span>
    </div>
  );
}

/** Says which creation task the chat is in, since that changes what texts and files do, and offers the way out. */
export function ChatTaskBar({ onShowHistory }: { onShowHistory: () => void }) {
  const t = useText();
  const { currentTask } = useTaskMode();
  const exit = useCloseTask({ alwaysAsks: true });
  if (!currentTask) return null;
  const { label, tint, showsSteps } = taskBarAppearance(currentTask);

  return (
    <div className="flex shrink-0 animate-fade-in items-center border-b bg-surface py-0.5 pr-1 pl-3 md:pr-2">
      <TaskTypeTile type={currentTask.task_type} />
      <p className="min-w-0 flex-1 truncate px-2.5 font-medium text-sm">{t(label)}</p>
      {showsSteps && <StepDots task={currentTask} tint={tint} />}
      <IconButton label={t(texts.history)} icon={History} onClick={onShowHistory} />
      <IconButton label={t(texts.exit)} icon={X} onClick={exit} />
    </div>
  );
}
