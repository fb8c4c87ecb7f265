import { useEffect, useEffectEvent, useState } from "react";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { explainFailure } from "@/core/backend/explainFailure";
import { claimArrival, noteDone } from "@/core/intents/arrivals";
import { IntentCard, type IntentCardProps } from "@/core/intents/IntentCard";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { IconTile } from "@/ui/content/IconTile";
import { switchToTask } from "../launch/launchTask";
import { TaskSwitchDialog } from "../tasks/TaskSwitchDialog";
import { appearanceOf } from "../tasks/taskBarAppearance";
import { taskTypeLabel, taskTypeName } from "../tasks/taskTypeLabel";
import { fieldOf, UnsupportedTask, useTaskOffer } from "./taskOffer";
import { TASK_GUIDANCE_TEXTS, texts } from "./texts";

const TASK_ACTION_HANDLERS = [
  { handler: "task.livestream.start", type: "livestream", label: texts.offerLivestream },
  { handler: "task.video.start", type: "video", label: texts.offerVideo },
  { handler: "task.microfilm.start", type: "microfilm", label: texts.offerMicrofilm },
  { handler: "task.image.start", type: "image", label: texts.offerImage },
  { handler: "task.ppt.start", type: "ppt", label: texts.offerSlides },
] as const;

/** Starts the task that was asked for when the request arrives. What could not be started then is offered. */
export default function TaskActionBubble(props: IntentCardProps) {
  const { result, onResult } = props;
  const t = useText();
  const { tasks, answer, openType, settle, launch } = useTaskOffer(props);
  const [busy, run] = useExclusive();
  const [switchFrom, setSwitchFrom] = useState<string | null>(null);

  const offer = TASK_ACTION_HANDLERS.find(({ handler }) => handler === fieldOf(result, "handler"));

  /** Tells whether the task is open now. */
  async function start(begin?: typeof switchToTask): Promise<boolean> {
    if (!offer) return false;
    try {
      const entered = await launch(offer.type, begin);
      if (entered && entered !== offer.type) setSwitchFrom(entered);
      return entered === offer.type;
    } catch (error) {
      toast.error(explainFailure(error));
      return false;
    }
  }

  const waiting = tasks.loading;
  const startOnArrival = useEffectEvent(async () => {
    if (!claimArrival(result)) return;
    await run(start);
    noteDone(result);
  });
  useEffect(() => {
    if (!waiting) void startOnArrival();
  }, [waiting]);

  if (!offer) return <UnsupportedTask />;
  const { type, label } = offer;
  const word = taskTypeLabel(type).zh;
  const isOpen = openType === type;

  async function startOnPress() {
    if (await start()) onResult(t(texts.started(type, word)));
  }

  async function switchOver() {
    setSwitchFrom(null);
    if (await start(switchToTask)) onResult(t(texts.switched(type, word)));
  }

  function decline() {
    settle("declined");
    onResult(t(texts.notNow));
  }

  const settled = isOpen ? texts.inProgress : answer && texts[answer];
  return (
    <IntentCard>
      <div className="flex items-center gap-3">
        <IconTile icon={appearanceOf(type).icon} />
        <div className="min-w-0">
          <p className="font-medium">{t(settled ? taskTypeName(type) : label)}</p>
          <p className="text-muted text-sm">{t(settled || texts.stepByStep)}</p>
        </div>
      </div>
      {isOpen && type !== "video" && tasks.currentTask?.status === "drafting" && (
        <p className="text-sm">{t(TASK_GUIDANCE_TEXTS[type])}</p>
      )}
      {!settled && (
        <div className="grid grid-cols-2 gap-2">
          <Button size="sm" loading={busy} disabled={waiting} onClick={() => run(startOnPress)}>
            {t(texts.start)}
          </Button>
          <Button size="sm" variant="outline" disabled={busy || waiting} onClick={decline}>
            {t(texts.cancel)}
          </Button>
        </div>
      )}
      <TaskSwitchDialog
        open={switchFrom !== null}
        fromType={switchFrom}
        toType={type}
        onCancel={() => setSwitchFrom(null)}
        onConfirm={() => run(switchOver)}
      />
    </IntentCard>
  );
}
