/*
 * Shows an image task in one of two states: the setup form while the task's draft names no
 * project, and the progress and result of the project once it does. The form's draft and the
 * references are held here, above both views. Retrying and regenerating go through the task's
 * state, with the project's prompt as the new topic, while editing again fills the draft from the
 * project. Making another image completes this task and then enters a fresh one.
 */
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { QueryView } from "@/ui/frame/QueryView";
import { isOver } from "../projects/api";
import { EditAgainButton } from "../projects/EditAgainButton";
import { leaveProject } from "../projects/projectInDraft";
import { useProject } from "../projects/useProject";
import { completeTask } from "../tasks/api";
import { type ChatTask, draftText } from "../tasks/chatTask";
import { PanelFrame, PanelProgress } from "../tasks/PanelFrame";
import { explainProjectFailure, panelTexts } from "../tasks/panelTexts";
import { useTaskMode } from "../tasks/TaskModeProvider";
import { useCloseTask } from "../tasks/useCloseTask";
import { type ImageProject, imageProjectQuery } from "./api";
import { ImageResult } from "./ImageResult";
import { ImageSetup } from "./ImageSetup";
import { NO_STYLE } from "./imageStyles";
import { texts } from "./texts";
import { IMAGE_RATIOS, useImageDraft } from "./useImageDraft";
import { useReferences } from "./useReferences";

const STATUS = {
  planning: texts.planning,
  generating: texts.painting,
  done: panelTexts.done,
  failed: panelTexts.failed,
};
/**
 * Looks the status up among the entries, so that a value outside the four falls back to the
 * planning text instead of giving undefined.
 */
const statusOf = ({ status }: ImageProject) =>
  Object.entries(STATUS).find(([name]) => name === status)?.[1] ?? texts.planning;

export default function ImageTaskPanel({ task }: { task: ChatTask }) {
  const t = useText();
  const { updateTaskState, switchTask } = useTaskMode();
  const closeTask = useCloseTask();
  const projectId = draftText(task, "image_project_id");
  const query = useProject(imageProjectQuery(projectId), task);
  const draft = useImageDraft(task);
  const references = useReferences(task, !isOver(query.data));

  const backToSetup = ({ prompt }: ImageProject) =>
    updateTaskState(leaveProject("image_project_id", { topic: prompt }));

  // A ratio that the form does not offer, such as 3:4, becomes undefined here, and a project
  // without a style gets NO_STYLE.
  const fillIn = ({ prompt, aspect_ratio, style }: ImageProject) =>
    draft.change({
      prompt,
      aspect_ratio: IMAGE_RATIOS.find((ratio) => ratio === aspect_ratio),
      style_preset: style ?? NO_STYLE,
    });

  async function makeAnother() {
    // The draft's storage key holds the user's id, not the task's, so the old prompt is emptied
    // before the next task opens.
    draft.change({ prompt: "" });
    await completeTask(task);
    // Reached only once completing has succeeded; a rejection above ends the function first.
    await switchTask({ task_type: "image", source: "manual_new" });
  }

  // This return must stay below the hooks, which have to run in the same order on each render,
  // with a project or without.
  if (!projectId) return <ImageSetup task={task} draft={draft} references={references} />;
  return (
    <PanelFrame title={t(texts.resultTitle)} subtitle={query.data?.prompt} onClose={closeTask}>
      <QueryView query={query}>
        {(project) => (
          <>
            <PanelProgress
              status={t(statusOf(project))}
              percent={project.progress_percent}
              failed={project.status === "failed"}
            />
            {!isOver(project) && (
              <EditAgainButton task={task} project={project} onFillIn={() => fillIn(project)} />
            )}
            {project.image_url && (
              <ImageResult
                task={task}
                project={project}
                imageUrl={project.image_url}
                onRegenerate={() => backToSetup(project)}
                onMakeAnother={makeAnother}
              />
            )}
            {project.status === "failed" && (
              <Alert
                variant="destructive"
                action={
                  <Button size="sm" variant="outline" onClick={() => backToSetup(project)}>
                    {t(texts.retry)}
                  </Button>
                }
              >
                {explainProjectFailure(project.error_message)}
              </Alert>
            )}
          </>
        )}
      </QueryView>
    </PanelFrame>
  );
}
