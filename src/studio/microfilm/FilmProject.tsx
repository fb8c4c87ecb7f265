/*
 * Shows a film project from its planning to the finished video or the failure. The query delivers
 * the film, and its status, shots, error and video address decide independently which parts
 * appear, so several can stand side by side. While it is being made there are the progress, the
 * list of shots and perhaps a warning; a video address brings the player and its buttons. What
 * changes the task's draft or starts another film is handed up to the parent through callbacks.
 */
import { Download } from "lucide-react";
import type { ReactNode } from "react";
import { useText } from "@/core/language/useText";
import { ListOnMallButton } from "@/mall/listing/ListOnMallButton";
import { openExternalLink } from "@/platform/openExternalLink";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { QueryView } from "@/ui/frame/QueryView";
import { isOver } from "../projects/api";
import { EditAgainButton } from "../projects/EditAgainButton";
import { useProject } from "../projects/useProject";
import type { ChatTask } from "../tasks/chatTask";
import { PanelFrame, PanelProgress } from "../tasks/PanelFrame";
import { explainProjectFailure, panelTexts } from "../tasks/panelTexts";
import { useTaskMode } from "../tasks/TaskModeProvider";
import { useCloseTask } from "../tasks/useCloseTask";
import { type Film, filmQuery } from "./api";
import { ShotList } from "./ShotList";
import { texts } from "./texts";

/**
 * Returns a pair of texts for the caller to translate. While shooting, it counts the shots that
 * succeeded: with 3 of 8 done it returns texts.shooting(3, 8).
 */
function statusLine({ status, shots, story_data }: Film) {
  switch (status) {
    case "generating":
      return texts.shooting(shots.filter((shot) => shot.status === "succeeded").length, shots.length);
    case "assembling":
      return texts.assembling;
    case "done":
    // The status itself is the key here, so panelTexts has to keep entries named "done" and
    // "failed".
    case "failed":
      return panelTexts[status];
    default:
      // Before the shooting there is no finer status, so a title in the story tells that the
      // planning has given way to the writing.
      return story_data.title ? texts.writing : texts.planning;
  }
}

interface FinishedFilmProps {
  film: Film;
  /**
   * Passed apart from the film because its final_video_url can be empty; the parent has checked
   * it.
   */
  url: string;
  editAgain: ReactNode;
  onMakeAnother: () => void;
}

function FinishedFilm({ film, url, editAgain, onMakeAnother }: FinishedFilmProps) {
  const t = useText();
  const { exitTask } = useTaskMode();
  // The credit line appears only if the music has one, but music_selection itself has to be an
  // object, or this line throws.
  const { attribution } = film.music_selection;
  return (
    <>
      {/* biome-ignore lint/a11y/useMediaCaption: a generated film has no dialogue */}
      <video src={url} controls playsInline className="h-40 w-full rounded-card bg-black md:h-64" />
      {attribution && <p className="-my-1 text-center text-muted text-xs">{attribution}</p>}
      <div className="grid grid-cols-2 gap-2 *:last:odd:col-span-2 md:flex md:*:flex-auto">
        <Button size="sm" icon={Download} onClick={() => openExternalLink(url)}>
          {t(texts.download)}
        </Button>
        {editAgain}
        <Button size="sm" variant="outline" onClick={onMakeAnother}>
          {t(panelTexts.makeAnother)}
        </Button>
        <ListOnMallButton
          assetType="micro_film"
          coverUrl={url}
          title={film.story_data.title}
          metadata={{ task_id: film.task_id, project_id: film.id }}
        />
        <Button size="sm" variant="secondary" onClick={exitTask}>
          {t(panelTexts.done)}
        </Button>
      </div>
    </>
  );
}

interface FilmProjectProps {
  projectId: string;
  task: ChatTask;
  onMakeAnother: () => void;
  /**
   * Gets the story of the failed film, so that the form can open with it.
   */
  onEdit: (story: string) => void;
  onFillIn: (film: Film) => void;
}

export function FilmProject({ projectId, task, onMakeAnother, onEdit, onFillIn }: FilmProjectProps) {
  const t = useText();
  const closeTask = useCloseTask();
  const query = useProject(filmQuery(projectId), task);
  // Undefined until the film has loaded. The frame is drawn meanwhile with the fallback title,
  // which also covers an empty one.
  const story = query.data?.story_data;

  // A function, as the film is known only inside the QueryView. The button is used both while the
  // film is being made and beside the finished video.
  const editAgainButton = (film: Film) => (
    <EditAgainButton task={task} project={film} onFillIn={() => onFillIn(film)} />
  );

  // An error_message alone is no failure: with a film that is not over it gives a warning that the
  // work goes on, and only the status "failed" brings the red alert with its retry.
  return (
    <PanelFrame title={story?.title || t(texts.untitled)} subtitle={story?.logline} onClose={closeTask}>
      <QueryView query={query}>
        {(film) => (
          <>
            <PanelProgress
              status={t(statusLine(film))}
              percent={film.progress_percent}
              failed={film.status === "failed"}
            />
            {!isOver(film) && film.error_message && (
              <Alert variant="warning">
                {explainProjectFailure(film.error_message)} {t(texts.goesOn)}
              </Alert>
            )}
            {!isOver(film) && film.shots.length > 0 && <ShotList shots={film.shots} />}
            {!isOver(film) && editAgainButton(film)}
            {film.final_video_url && (
              <FinishedFilm
                film={film}
                url={film.final_video_url}
                editAgain={editAgainButton(film)}
                onMakeAnother={onMakeAnother}
              />
            )}
            {film.status === "failed" && (
              <Alert
                variant="destructive"
                action={
                  <Button size="sm" variant="outline" onClick={() => onEdit(film.input_text)}>
                    {t(texts.editAndRetry)}
                  </Button>
                }
              >
                {explainProjectFailure(film.error_message)}
              </Alert>
            )}
          </>
        )}
      </QueryView>
    </PanelFrame>
  );
}
