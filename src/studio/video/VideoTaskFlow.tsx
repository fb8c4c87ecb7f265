/*
 * Chooses the panel for a video task by its phase. Each view reads the task it is given and writes
 * through the task mode, which hands back a changed task and so brings up the next view. While
 * drafting only the aspect ratio is offered here, and a finished clip can be closed or followed by
 * another.
 */
import { RotateCcw, Video } from "lucide-react";
import { useExclusive } from "@/core/async/useExclusive";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { SegmentedControl } from "@/ui/actions/SegmentedControl";
import { useFilesArriving } from "../attachments/arrivingFiles";
import { ReviewCard } from "../review/ReviewCard";
import { completeTask } from "../tasks/api";
import type { ChatTask } from "../tasks/chatTask";
import { PanelStrip } from "../tasks/PanelFrame";
import { panelTexts } from "../tasks/panelTexts";
import { phaseOf } from "../tasks/phases";
import { useTaskMode } from "../tasks/TaskModeProvider";
import { GeneratingStrip, PausedStrip } from "./GenerationStrips";
import { plannedClip } from "./plannedClip";
import { RATIOS, texts } from "./texts";
import { useGreeting } from "./useGreeting";
import { toPhase, videoDraftOf, withFields } from "./videoDraft";

/**
 * Keeps no state of its own: the selected value comes from the draft, so it moves once the write
 * is stored.
 */
function RatioPicker({ task }: { task: ChatTask }) {
  const t = useText();
  const { updateTaskState } = useTaskMode();
  return (
    <div className="flex items-center gap-2 text-muted text-sm">
      <Video aria-hidden className="size-4 shrink-0 max-[24rem]:hidden" />
      <span className="shrink-0">{t(texts.ratio)}</span>
      <SegmentedControl
        label={t(texts.ratio)}
        className="min-w-0 flex-1"
        value={videoDraftOf(task).aspect_ratio}
        options={RATIOS.map(({ value, label }) => ({ value, label: t(label) }))}
        onValueChange={(aspect_ratio) => updateTaskState(withFields({ aspect_ratio }))}
      />
    </div>
  );
}

/**
 * Lets the ratio be changed before another try. That try is just a move back to "generating".
 */
function FailedStrip({ task }: { task: ChatTask }) {
  const t = useText();
  const { updateTaskState } = useTaskMode();
  return (
    <>
      <RatioPicker task={task} />
      <p className="text-muted text-sm">{t(texts.clipLength(plannedClip(task).seconds))}</p>
      <Button
        block
        size="sm"
        icon={RotateCcw}
        loading={useFilesArriving(task.id)}
        onClick={() => updateTaskState(toPhase("generating"))}
      >
        {t(texts.tryAgain)}
      </Button>
    </>
  );
}

function DoneCard({ task }: { task: ChatTask }) {
  const t = useText();
  const { exitTask, switchTask } = useTaskMode();
  // While makeAnother runs, busy also disables the close button, so the task is not exited halfway
  // through.
  const [busy, run] = useExclusive();

  async function makeAnother() {
    // Must come before switchTask, which leaves the current task open. If this rejects, no new
    // task is created.
    await completeTask(task);
    await switchTask({ task_type: "video", source: "manual_new" });
  }

  return (
    <>
      <p className="text-center font-semibold">{t(texts.done)}</p>
      <div className="grid grid-cols-2 gap-2">
        <Button size="sm" loading={busy} onClick={() => run(makeAnother)}>
          {t(panelTexts.makeAnother)}
        </Button>
        <Button size="sm" variant="secondary" disabled={busy} onClick={exitTask}>
          {t(panelTexts.close)}
        </Button>
      </div>
    </>
  );
}

/**
 * A completed task gets the done card whatever phase its draft holds, since phaseOf looks at the
 * status first.
 */
function viewOf(task: ChatTask) {
  switch (phaseOf(task)) {
    case "discovering":
    case "planning":
      return <RatioPicker task={task} />;
    case "failed":
      return <FailedStrip task={task} />;
    case "generating":
      return <GeneratingStrip task={task} />;
    case "paused":
      return <PausedStrip task={task} />;
    case "reviewing":
    // Both phases give the same component in the same place, so React keeps the card's state when
    // the task goes from review to publishing.
    case "publishing":
      return <ReviewCard task={task} />;
    case "done":
      return <DoneCard task={task} />;
    // Phases without a panel, such as "assembling", end here.
    default:
      return null;
  }
}

/** The panel of a video that is talked through in the chat. The conversation moves it from phase to phase. */
export default function VideoTaskFlow({ task }: { task: ChatTask }) {
  const t = useText();
  // Stands before the view is chosen because hooks must run on every render, also when no panel
  // shows.
  useGreeting(task);
  const view = viewOf(task);
  // viewOf is called as a function, not rendered as a component, so a null can be seen here and
  // leaves no empty frame.
  return view && <PanelStrip label={t(texts.panel)}>{view}</PanelStrip>;
}
