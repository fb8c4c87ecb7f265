/*
 * Shows the progress of a clip while it is generated and while it is paused. The seconds spent
 * live in the draft as gen_progress_at plus the time since generating_since, so progress survives
 * a pause or a closed screen. Both strips change the task only through updateTaskState, and the
 * phase they write decides which strip comes next.
 */
import { Pause, Play } from "lucide-react";
import { usePoll } from "@/core/async/poll";
import { serverNow } from "@/core/async/serverClock";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Progress } from "@/ui/content/Progress";
import { confirm } from "@/ui/overlays/confirm";
import { useFilesArriving } from "../attachments/arrivingFiles";
import { progressAt, useGenerationClock } from "../predictions/progress";
import { hurryTask } from "../tasks/api";
import type { ChatTask } from "../tasks/chatTask";
import { phaseOf } from "../tasks/phases";
import { useTaskMode } from "../tasks/TaskModeProvider";
import { texts } from "./texts";
import { toPhase, videoDraftOf } from "./videoDraft";

const HURRY_MS = 5000;

/**
 * Adds the seconds of the current run to those kept from earlier ones: 40 kept and a start 12.7
 * seconds ago give 52.
 */
function secondsSpent(task: ChatTask) {
  const { generating_since, gen_progress_at } = videoDraftOf(task);
  const since = generating_since ? (serverNow() - Date.parse(generating_since)) / 1000 : 0;
  // A start that lies ahead of the server clock counts as zero, so the sum never falls below what
  // was kept.
  return gen_progress_at + Math.max(0, Math.floor(since));
}

/** Shows the clip that the server is making. */
export function GeneratingStrip({ task }: { task: ChatTask }) {
  const t = useText();
  const { updateTaskState, catchUp } = useTaskMode();
  const clock = useGenerationClock(secondsSpent(task));

  // Reads the task again only after hurryTask has resolved, so that a result it brought about is
  // seen even if the change feed misses it. The first round does not wait for the interval.
  usePoll(() => hurryTask(task.id).then(catchUp), HURRY_MS, { immediate: true });

  async function pause() {
    const question = {
      title: t(texts.pauseQuestion),
      description: t(texts.pauseHint),
      confirmLabel: t(texts.pause),
      cancelLabel: t(texts.goOn),
    };
    if (!(await confirm(question))) return;
    // The clock is read after the answer, so the time that the question stood open counts too.
    // Clearing generating_since keeps secondsSpent from adding the paused time later.
    const toPaused = toPhase("paused", { gen_progress_at: clock.read(), generating_since: null });
    // It may have ended while the question stood.
    await updateTaskState((latest) => (phaseOf(latest) === "generating" ? toPaused(latest) : null), task.id);
  }

  return (
    <div className="flex items-center gap-3">
      <span aria-hidden className="text-title motion-safe:animate-bounce">
        🎬
      </span>
      <div className="flex min-w-0 flex-1 flex-col gap-1.5">
        <p className="flex items-baseline justify-between gap-2 font-medium text-sm">
          {t(texts.generating)}
          <span className="font-normal text-muted text-xs tabular-nums">
            {Math.round(clock.percent)}% · {t(texts.secondsLeft(clock.secondsLeft))}
          </span>
        </p>
        <Progress label={t(texts.generating)} value={clock.percent} />
      </div>
      <Button size="sm" variant="outline" icon={Pause} onClick={pause}>
        {t(texts.pause)}
      </Button>
    </div>
  );
}

export function PausedStrip({ task }: { task: ChatTask }) {
  const t = useText();
  const { updateTaskState } = useTaskMode();
  // Worked out from the stored seconds without a clock, so the bar stands still.
  const percent = Math.round(progressAt(videoDraftOf(task).gen_progress_at));

  async function cancel() {
    const question = {
      title: t(texts.cancelQuestion),
      confirmLabel: t(texts.discard),
      cancelLabel: t(texts.keep),
    };
    // Goes back to planning with the progress at zero, so the next clip does not start with the
    // seconds of this one. The task itself stays open, and naming its id keeps the write from
    // reaching another task.
    if (await confirm({ ...question, danger: true }))
      await updateTaskState(toPhase("planning", { gen_progress_at: 0 }), task.id);
  }

  return (
    <div className="flex items-center gap-2">
      <div className="flex min-w-0 flex-1 flex-col gap-1.5 pr-1">
        <p className="truncate font-medium text-sm tabular-nums">{t(texts.paused(percent))}</p>
        <Progress label={t(texts.paused(percent))} value={percent} className="opacity-50" />
      </div>
      <Button
        size="sm"
        icon={Play}
        loading={useFilesArriving(task.id)}
        onClick={() => updateTaskState(toPhase("generating"))}
      >
        {t(texts.continue)}
      </Button>
      <Button size="sm" variant="ghost" onClick={cancel}>
        {t(texts.cancel)}
      </Button>
    </div>
  );
}
