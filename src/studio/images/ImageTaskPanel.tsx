import { useQuery } from "@tanstack/react-query";
import { useEffect, useEffectEvent } from "react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { QueryView } from "@/ui/frame/QueryView";
import { completeTask } from "../tasks/api";
import { type ChatTask, draftOf, draftText } from "../tasks/chatTask";
import { PanelFrame, PanelProgress } from "../tasks/PanelFrame";
import { explainProjectFailure, panelTexts } from "../tasks/panelTexts";
import { useTaskMode } from "../tasks/TaskModeProvider";
import { useNotedPhase } from "../tasks/useNotedPhase";
import { type ImageProject, imageProjectQuery, isSettled, postImageToChat } from "./api";
import { ImageResult } from "./ImageResult";
import { ImageSetup } from "./ImageSetup";
import { texts } from "./texts";
import { useImageDraft } from "./useImageDraft";
import { useReferences } from "./useReferences";

const STATUS = {
  planning: texts.planning,
  generating: texts.painting,
  done: panelTexts.done,
  failed: panelTexts.failed,
};
const statusOf = ({ status }: ImageProject) =>
  Object.entries(STATUS).find(([name]) => name === status)?.[1] ?? texts.planning;

export default function ImageTaskPanel({ task }: { task: ChatTask }) {
  const t = useText();
  const { updateTaskState, exitTask, switchTask } = useTaskMode();
  const projectId = draftText(task, "image_project_id");
  const query = useQuery(imageProjectQuery(projectId));
  const draft = useImageDraft(task.user_id);
  const references = useReferences(task, !isSettled(query.data));

  const deliver = useEffectEvent(async (project: ImageProject) => {
    const result_url = project.image_url;
    await postImageToChat(task, project);
    await updateTaskState((latest) => {
      // The user may have asked for another picture meanwhile.
      if (draftText(latest, "image_project_id") !== project.id) return null;
      return {
        status: "review",
        current_step: 3,
        result_url,
        draft_data: { ...draftOf(latest), status_phase: "reviewing", result_url },
      };
    }, task.id);
  });
  const undelivered = query.data?.status === "done" && task.status === "generating" ? query.data : null;
  useEffect(() => {
    if (undelivered)
      deliver(undelivered).catch((error) =>
        console.warn("[studio/images] posting the picture failed:", error),
      );
  }, [undelivered]);

  useNotedPhase("image_project_id", projectId, query.data?.status === "failed" ? "failed" : undefined);

  const backToSetup = () =>
    updateTaskState((latest) => ({
      status: "drafting",
      draft_data: { ...draftOf(latest), image_project_id: null, status_phase: "discovering" },
    }));

  async function makeAnother() {
    draft.change({ prompt: "" });
    await completeTask(task);
    await switchTask({ task_type: "image", source: "manual_new" });
  }

  if (!projectId) return <ImageSetup task={task} draft={draft} references={references} />;
  return (
    <PanelFrame title={t(texts.resultTitle)} subtitle={query.data?.prompt} onClose={exitTask}>
      <QueryView query={query}>
        {(project) => (
          <>
            <PanelProgress
              status={t(statusOf(project))}
              percent={project.progress_percent}
              failed={project.status === "failed"}
            />
            {project.image_url && (
              <ImageResult
                task={task}
                project={project}
                imageUrl={project.image_url}
                onRegenerate={backToSetup}
                onMakeAnother={makeAnother}
              />
            )}
            {project.status === "failed" && (
              <Alert
                variant="destructive"
                action={
                  <Button size="sm" variant="outline" onClick={backToSetup}>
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
