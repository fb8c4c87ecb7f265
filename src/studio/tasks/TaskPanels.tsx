import { lazy, useState } from "react";
import { OnDemand } from "@/core/shell/OnDemand";
import type { ChatTask } from "./chatTask";
import { useTaskMode } from "./TaskModeProvider";

const ImageTaskPanel = lazy(() => import("../images/ImageTaskPanel"));
const LivestreamTaskWizard = lazy(() => import("../livestream/LivestreamTaskWizard"));
const MicrofilmTaskPanel = lazy(() => import("../microfilm/MicrofilmTaskPanel"));
const VideoTaskFlow = lazy(() => import("../video/VideoTaskFlow"));
const PptTaskPanel = lazy(() => import("../decks/PptTaskPanel"));

/** The panel of the current task. A panel's code is fetched only once such a task is current. */
export function TaskPanels() {
  const { currentTask } = useTaskMode();
  // A deck completes its task, and stays in view until it is closed or another task begins.
  const [finishedDeck, setFinishedDeck] = useState<ChatTask | null>(null);
  if (finishedDeck && currentTask && currentTask.id !== finishedDeck.id) setFinishedDeck(null);
  const task = currentTask ?? finishedDeck;

  return (
    <OnDemand key={task?.id}>
      {task?.task_type === "video" && task.status === "drafting" && <VideoTaskFlow task={task} />}
      {task?.task_type === "livestream" && task.status === "drafting" && <LivestreamTaskWizard task={task} />}
      {task?.task_type === "microfilm" && <MicrofilmTaskPanel task={task} />}
      {task?.task_type === "image" && <ImageTaskPanel task={task} />}
      {task?.task_type === "ppt" && <PptTaskPanel task={task} onKeep={setFinishedDeck} />}
    </OnDemand>
  );
}
