/*
 * Shows the form for a new film: the story, its length and its aspect ratio. Input goes straight
 * into the draft that the parent owns. Submitting inserts a film from that draft and stores the
 * new id in the task, whereupon the parent shows the project in place of this form.
 */
import { Film } from "lucide-react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Textarea } from "@/ui/forms/Textarea";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { startProject } from "../projects/projectInDraft";
import type { ChatTask } from "../tasks/chatTask";
import { PanelChoice, PanelFrame } from "../tasks/PanelFrame";
import { panelTexts } from "../tasks/panelTexts";
import { useTaskMode } from "../tasks/TaskModeProvider";
import { insertFilm } from "./api";
import { texts } from "./texts";
import { FILM_LENGTHS, FILM_RATIOS, type FilmDraft, type useFilmDraft } from "./useFilmDraft";

/**
 * The draft is passed in and not created here, because the parent also writes to it while this
 * form is not on screen.
 */
export function FilmSetup({ task, draft }: { task: ChatTask; draft: ReturnType<typeof useFilmDraft> }) {
  const t = useText();
  const translated = useText("translated");
  const { updateTaskState, exitTask } = useTaskMode();

  // Creating the film and linking it to the task are two steps: the update needs the id that the
  // insertion returns, so it has to wait for it.
  const start = useExclusiveMutation({
    mutationFn: (idea: FilmDraft) => insertFilm(task, idea),
    // The key has to be the one that MicrofilmTaskPanel reads, or the form would stay although the
    // film exists.
    onSuccess: (id) => updateTaskState(startProject("microfilm_project_id", id), task.id),
    onError: (error) => toast.error(t(panelTexts.startFailed(explainFailure(error)))),
  });

  // A story of nothing but spaces keeps the button disabled. The trimming serves this check alone,
  // and the draft is submitted as typed.
  const startButton = (
    <Button type="submit" block icon={Film} loading={start.isPending} disabled={!draft.input.trim()}>
      {t(panelTexts.generate)}
    </Button>
  );
  return (
    <PanelFrame
      title={t(texts.heading)}
      onClose={exitTask}
      onSubmit={() => start.mutate(draft)}
      footer={startButton}
    >
      <Textarea
        rows={3}
        aria-label={t(texts.story)}
        placeholder={translated(texts.placeholder)}
        maxLength={LONGEST.microfilm_projects.input_text}
        value={draft.input}
        onChange={(event) => draft.change({ input: event.target.value })}
      />
      <div className="flex flex-wrap gap-x-8 gap-y-3">
        <PanelChoice
          label={t(texts.duration)}
          options={FILM_LENGTHS.map((value) => ({ value, label: `${value}s` }))}
          value={draft.duration}
          onChange={(duration) => draft.change({ duration })}
        />
        <PanelChoice
          label={t(texts.aspect)}
          options={FILM_RATIOS.map((value) => ({ value, label: value, tooltip: t(texts.aspects[value]) }))}
          value={draft.aspect}
          onChange={(aspect) => draft.change({ aspect })}
        />
      </div>
    </PanelFrame>
  );
}
