import { Pause, Play } from "lucide-react";
import { useEffect, useState } from "react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Progress } from "@/ui/content/Progress";
import { confirm } from "@/ui/overlays/confirm";
import { progressAt, useGenerationClock } from "../predictions/progress";
import type { ChatTask } from "../tasks/chatTask";
import { useTaskMode } from "../tasks/TaskModeProvider";
import { createGeneration } from "./generation";
import { texts } from "./texts";
import { toPhase, videoDraftOf } from "./videoDraft";

/** Runs one generation for as long as it is drawn, whatever else changes meanwhile. */
export function GeneratingStrip({ task, name }: { task: ChatTask; name: string }) {
  const t = useText();
  const { updateTaskState } = useTaskMode();
  const clock = useGenerationClock(videoDraftOf(task).gen_progress_at);
  const [generation] = useState(() => createGeneration(task, name, updateTaskState));

  useEffect(() => {
    const running = new AbortController();
    void generation.run(running.signal);
    return () => running.abort();
  }, [generation]);

  async function pause() {
    const question = {
      title: t(texts.pauseQuestion),
      description: t(texts.pauseHint),
      confirmLabel: t(texts.pause),
    };
    if (await confirm(question)) await generation.pause(clock.read());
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
  const percent = Math.round(progressAt(videoDraftOf(task).gen_progress_at));
  const cleared = { prediction_id: null, result_url: null, paused_at: null };

  async function cancel() {
    if (await confirm({ title: t(texts.cancelQuestion), danger: true }))
      await updateTaskState(toPhase("planning", { ...cleared, gen_progress_at: 0 }), task.id);
  }

  return (
    <div className="flex items-center gap-2">
      <div className="flex min-w-0 flex-1 flex-col gap-1.5 pr-1">
        <p className="truncate font-medium text-sm tabular-nums">{t(texts.paused(percent))}</p>
        <Progress label={t(texts.paused(percent))} value={percent} className="opacity-50" />
      </div>
      <Button size="sm" icon={Play} onClick={() => updateTaskState(toPhase("generating", cleared))}>
        {t(texts.continue)}
      </Button>
      <Button size="sm" variant="ghost" onClick={cancel}>
        {t(texts.cancel)}
      </Button>
    </div>
  );
}
