import { Sparkles } from "lucide-react";
import { useState } from "react";
import { useExclusive } from "@/core/async/useExclusive";
import { IntentCard, type IntentCardProps } from "@/core/intents/IntentCard";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { IconTile } from "@/ui/content/IconTile";
import { TaskSwitchDialog } from "../tasks/TaskSwitchDialog";
import { appearanceOf } from "../tasks/taskBarAppearance";
import { taskTypeLabel } from "../tasks/taskTypeLabel";
import { fieldOf, UnsupportedTask, useDraftingTask } from "./taskOffer";
import { texts } from "./texts";

const TASK_ACTION_HANDLERS = [
  { handler: "task.livestream.start", type: "livestream", label: texts.offerLivestream },
  { handler: "task.video.start", type: "video", label: texts.offerVideo },
] as const;

/** Offers to start a livestream or a video. */
export default function TaskActionBubble({ result, onResult }: IntentCardProps) {
  const t = useText();
  const { tasks, draftingType } = useDraftingTask();
  const [busy, run] = useExclusive();
  const [switchFrom, setSwitchFrom] = useState<string | null>(null);

  const offer = TASK_ACTION_HANDLERS.find(({ handler }) => handler === fieldOf(result, "handler"));
  if (!offer) return <UnsupportedTask />;
  const { type, label } = offer;
  const request = { task_type: type, source: "nl" };
  const word = taskTypeLabel(type).zh;

  async function start() {
    // Entering resumes an open task of any type.
    const entered = draftingType ?? (await tasks?.enterTask(request))?.task_type;
    if (entered === type) onResult(t(texts.started(type, word)));
    else if (entered) setSwitchFrom(entered);
  }

  async function switchOver() {
    setSwitchFrom(null);
    if (await tasks?.switchTask(request)) onResult(t(texts.switched(type, word)));
  }

  const disabled = busy || tasks?.loading;
  return (
    <IntentCard>
      <div className="flex items-center gap-3">
        <IconTile icon={Sparkles} />
        <div className="min-w-0">
          <p className="font-medium">💡 {t(label)}</p>
          <p className="text-muted text-sm">{t(texts.stepByStep)}</p>
        </div>
      </div>
      {draftingType === type ? (
        <p className="text-sm text-success">{t(texts.inProgress)}</p>
      ) : (
        <div className="grid grid-cols-2 gap-2">
          <Button size="sm" icon={appearanceOf(type).icon} disabled={disabled} onClick={() => run(start)}>
            {t(texts.start)}
          </Button>
          <Button size="sm" variant="outline" disabled={disabled} onClick={() => onResult(t(texts.notNow))}>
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
