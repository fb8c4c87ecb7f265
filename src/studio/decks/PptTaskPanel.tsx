/*
 * The panel of a presentation task. Without a project id in the task's draft it shows the setup
 * form; with one it follows that deck through planning, generating, assembling, done or failed.
 * When the server hands the deck over at "assembling", an effect starts the build on this device,
 * and the same mutation serves the buttons that assemble again. Closing, restarting and making
 * another deck change the task through the task mode, and the project id read from the task then
 * decides what is shown.
 */
import { useEffect, useEffectEvent } from "react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { isNative } from "@/platform/native/bridge";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { QueryView } from "@/ui/frame/QueryView";
import { slidesWithoutPicture } from "../../../supabase/functions/_shared/catalogues/deckLayouts/slidesWithPicture";
import { EditAgainButton } from "../projects/EditAgainButton";
import { leaveProject, startProject } from "../projects/projectInDraft";
import { useProject } from "../projects/useProject";
import { completeTask, hurryTask, reviseTask } from "../tasks/api";
import { type ChatTask, draftText } from "../tasks/chatTask";
import { PanelFrame } from "../tasks/PanelFrame";
import { explainProjectFailure } from "../tasks/panelTexts";
import { phaseOf } from "../tasks/phases";
import { useTaskMode } from "../tasks/TaskModeProvider";
import { useCloseTask } from "../tasks/useCloseTask";
import { type Deck, deckQuery, POLL_MS, updateDeck } from "./api";
import { ASSEMBLY_FAILURE } from "./assembleDeck";
import { DeckDone } from "./DeckDone";
import { DeckProgress } from "./DeckProgress";
import { DeckSetup } from "./DeckSetup";
import { drawDeck, showDeck } from "./deckQueue";
import { texts } from "./texts";
import { NO_WORDS, useDeckDraft } from "./useDeckDraft";
import { useNotedPhase } from "./useNotedPhase";

interface PptTaskPanelProps {
  task: ChatTask;
  /** Asks to stay in view although this task is completed, or with null to go. */
  onKeep: (task: ChatTask | null) => void;
}

export default function PptTaskPanel({ task, onKeep }: PptTaskPanelProps) {
  const t = useText();
  const { currentTask, updateTaskState, switchTask, resumeTask, catchUp } = useTaskMode();
  const closeTask = useCloseTask();
  const draft = useDeckDraft(task);
  // Decides between the form and the deck view. It is null until the setup form has recorded a
  // project, and again after a restart has taken it off the task.
  const projectId = draftText(task, "ppt_project_id");
  const followed = deckQuery(projectId);
  // A finished deck that is made again says so only once the server has taken it up.
  const isBeingMade = phaseOf(task) === "generating";
  // While the task is in its generating phase the deck is polled every 3000 ms whatever its own
  // status says, since a finished deck sent back to the server may still read "done" for a while.
  const query = useProject(isBeingMade ? { ...followed, refetchInterval: POLL_MS } : followed, task);

  // An effect event, so that the registration below sees the current task and callback without
  // being renewed whenever they change.
  const keep = useEffectEvent(() => onKeep(task));
  // Registers the deck as on screen for as long as this panel shows it. What showDeck returns is
  // the cleanup, so it has to be passed on to React.
  useEffect(() => (projectId ? showDeck(projectId, () => keep()) : undefined), [projectId]);

  /** Has the server make the pictures that the deck lacks, and hand it over once more. */
  async function fetchPictures(deck: Deck) {
    // The steps run in order: the task is revised to carry this deck, then resumed, and only then
    // does the panel let go of it. If either of the first two fails, the mutation reports the
    // error and the panel stays. The last call is not awaited, so the button does not wait for it.
    await reviseTask(task, startProject("ppt_project_id", deck.id));
    await resumeTask(task.id);
    onKeep(null);
    void hurryTask(task.id);
  }

  // Three cases share this mutation. A finished deck that lacks pictures goes back to the server,
  // a failed one is first set to assembling, and any other is drawn directly.
  const build = useExclusiveMutation({
    async mutationFn(deck: Deck) {
      const isDone = deck.status === "done";
      if (isDone && slidesWithoutPicture(deck.template_key, deck.slides).length > 0)
        return fetchPictures(deck);
      // Clears the old error together with the status, so that the failure is not shown during the
      // new attempt. If this update fails, the drawing does not begin.
      if (deck.status === "failed") await updateDeck(deck.id, { status: "assembling", error_message: null });
      // Only a finished deck counts as asked for here; a handed-over or failed one passes false.
      await drawDeck(deck.id, { isAskedFor: isDone });
    },
    onError: (error) => toast.error(t(texts.assemblyFailed(explainFailure(error)))),
    // Runs after success and failure alike, because a build changes the stored deck either way and
    // the panel draws from the query.
    onSettled: () => query.refetch(),
  });

  const handedOver = query.data?.status === "assembling";
  const startBuild = useEffectEvent(() => query.data && build.mutate(query.data));
  // Depends on the flag and not on the deck, so another poll that still says "assembling" does not
  // start a second build. The effect event reads the latest deck when it fires.
  useEffect(() => {
    if (handedOver) startBuild();
  }, [handedOver]);

  // What failed on a device can be assembled again.
  useNotedPhase(projectId, query.data?.status);

  // A build that fails without a connection cannot note its failure either.
  const stalled = handedOver && (build.isSuccess || build.error !== null) && !build.isPending;

  /** Its owner has come back to it from the history, perhaps on another device. */
  const isShownAgain = task.status === "completed";

  /** A finished deck's task is completed, never cancelled. */
  async function close() {
    // Only a deck that is done, in a task not yet completed, is completed here. One reopened from
    // the history is already completed and takes the ordinary way of closing, as does an
    // unfinished deck.
    await (query.data?.status === "done" && !isShownAgain ? completeTask(task) : closeTask());
    onKeep(null);
    await catchUp();
  }

  // The present task is completed before the switch, so a failure there leaves the user where they
  // were.
  async function beginAnother() {
    await completeTask(task);
    await switchTask({ task_type: "ppt", source: "manual_new" });
  }

  // Starts from an empty topic and audience, unlike a restart, which fills the form from the deck.
  function makeAnother() {
    draft.change(NO_WORDS);
    return beginAnother();
  }

  /** The form may have been filled in before a reload, or on another device. */
  const fillIn = ({ topic, audience, target_slide_count, template_key }: Deck) =>
    draft.change({ topic, audience: audience ?? "", count: target_slide_count, template: template_key });

  // The form is filled before the project leaves the task, so the setup view opens with the deck's
  // own values. With no current task there is none to take the project from, so this one is
  // completed and a new one opened.
  const restart = (deck: Deck) => {
    fillIn(deck);
    return currentTask ? updateTaskState(leaveProject("ppt_project_id")) : beginAnother();
  };

  // Used in two places that exclude each other: a stalled build, whose deck is still "assembling",
  // and a failed deck whose message begins with the assembly prefix. Other failures offer only a
  // restart, because they did not arise while assembling.
  const reassembleButton = (deck: Deck) => (
    <Button size="sm" loading={build.isPending} onClick={() => build.mutate(deck)}>
      {t(texts.reassemble)}
    </Button>
  );

  // Shown during planning and generating as long as there is no file yet, and again among the
  // buttons of a finished deck.
  const editAgainButton = (deck: Deck) => (
    <EditAgainButton task={task} project={deck} onFillIn={() => fillIn(deck)} />
  );

  // Has to stay below every hook, since React needs the same hooks in each render and the project
  // id can appear or vanish while the panel is open.
  if (!projectId) return <DeckSetup task={task} draft={draft} />;
  return (
    <PanelFrame
      title={query.data?.topic ?? t(texts.title)}
      subtitle={
        query.data &&
        t(texts.about(query.data.template_key, query.data.slides.length || query.data.target_slide_count))
      }
      onClose={close}
    >
      <QueryView query={query}>
        {(deck) => (
          <>
            <DeckProgress deck={deck} building={build.isPending} />
            {stalled && reassembleButton(deck)}
            {["planning", "generating"].includes(deck.status) &&
              !deck.final_pptx_url &&
              editAgainButton(deck)}
            {deck.status === "done" && (
              <DeckDone
                deck={deck}
                editAgain={editAgainButton(deck)}
                building={build.isPending}
                isDownloaded={!isShownAgain && !isNative()}
                onReassemble={() => build.mutate(deck)}
                onMakeAnother={makeAnother}
                onClose={close}
              />
            )}
            {deck.status === "failed" && (
              <>
                <Alert variant="destructive">{explainProjectFailure(deck.error_message)}</Alert>
                <div className="flex gap-2 *:flex-1">
                  {deck.error_message?.startsWith(ASSEMBLY_FAILURE) && reassembleButton(deck)}
                  <Button size="sm" variant="outline" onClick={() => restart(deck)}>
                    {t(texts.restart)}
                  </Button>
                </div>
              </>
            )}
          </>
        )}
      </QueryView>
    </PanelFrame>
  );
}
