/*
 * Takes a user through three steps to a live room: a title, a language, then a confirmation that
 * puts them on air. The first two steps keep unsaved input in a draft on the device and, on
 * submit, write their answer and the next step's number into the task. The last one reads the
 * stored answers back from the task, asks for the microphone, creates the room, marks the task as
 * completed and opens the room as its host.
 */
import { useState } from "react";
import { toast } from "sonner";
import * as z from "zod/mini";
import { serverTime } from "@/core/async/serverClock";
import { useExclusive } from "@/core/async/useExclusive";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { createLiveRoom } from "@/core/live/api";
import { liveRoomPath } from "@/core/live/liveRoom";
import { stopMediaStream } from "@/platform/microphone/capture";
import { Chip } from "@/ui/actions/Chip";
import { Alert } from "@/ui/content/Alert";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { Input } from "@/ui/forms/Input";
import { useIsStillHere, useNavigate } from "@/ui/frame/useNavigate";
import { isAsking } from "@/ui/overlays/confirm";
import { lengthOf } from "../../../supabase/functions/_shared/catalogues/lengthOf";
import { type ChatTask, draftOf, draftText, type TaskDraft } from "../tasks/chatTask";
import { useTaskMode } from "../tasks/TaskModeProvider";
import { ofTask, useDeviceDraft } from "../tasks/useDeviceDraft";
import { texts } from "./texts";
import { WizardStep } from "./WizardStep";

/**
 * Both bounds are allowed lengths. The texts spell out 2 and 50 themselves, so a change here has
 * to be made there too.
 */
const TITLE_LENGTH = { min: 2, max: 50 };

/**
 * The code is what gets stored and handed to the room, the name is what the user sees.
 */
const LIVESTREAM_LANGUAGES = [
  ["zh", "中文"],
  ["en", "English"],
  ["es", "Español"],
  ["ja", "日本語"],
] as const;
/**
 * Keyed by plain string because the stored language is one. A code that is not in the list is
 * shown as it stands in step 3.
 */
const LIVESTREAM_LANGUAGE_NAMES = new Map<string, string>(LIVESTREAM_LANGUAGES);

/**
 * A missing or wrongly typed title is read as "" and such a language as "zh", so neither makes the
 * parsing fail.
 */
const draftSchema = z.object({
  ...ofTask,
  title: z.catch(z.string(), ""),
  language: z.catch(z.string(), "zh"),
});

/** What the user has typed and chosen in a step that is not stored yet, kept on the device. */
const useLivestreamDraft = (task: ChatTask) =>
  useDeviceDraft(`livestream_draft_${task.user_id}`, draftSchema, task, {
    title: draftText(task, "title"),
    language: draftText(task, "language"),
  });

/**
 * Reads the task and not the device draft, so step 3 shows and uses what the earlier steps have
 * stored.
 */
const planOf = (task: ChatTask) => ({
  title: draftText(task, "title") ?? "",
  language: draftText(task, "language") ?? "zh",
});

/** Stores a step's answer and goes on to the given step. */
function useAdvance(current_step: number) {
  const { updateTaskState } = useTaskMode();
  const [saving, run] = useExclusive();
  // The answer and the step go into one update, so the wizard does not move on without the answer.
  // It is merged into the latest draft_data to keep the other fields: { title: "Tea talk" } and
  // the answer { language: "en" } give both.
  const advance = (answer: TaskDraft) =>
    run(() => updateTaskState((latest) => ({ current_step, draft_data: { ...draftOf(latest), ...answer } })));
  return { saving, advance };
}

/**
 * Opens the microphone just to bring up the permission prompt and stops the stream at once, so
 * that it does not go on recording. A refusal, a missing device and a browser without mediaDevices
 * all end in false.
 */
async function mayUseMicrophone() {
  try {
    stopMediaStream(await navigator.mediaDevices.getUserMedia({ audio: true }));
    return true;
  } catch {
    return false;
  }
}

function LivestreamStep1({ task }: { task: ChatTask }) {
  const t = useText();
  const { saving, advance } = useAdvance(2);
  const draft = useLivestreamDraft(task);
  // The trimmed title is measured and stored, while the field keeps the raw text so that a space
  // can be typed between two words. "  Tea " is stored as "Tea".
  const title = draft.title.trim();
  const length = lengthOf(title);
  const valid = length >= TITLE_LENGTH.min && length <= TITLE_LENGTH.max;
  return (
    <WizardStep
      step={1}
      question={t(texts.askTitle)}
      busy={saving}
      disabled={!valid}
      onSubmit={() => advance({ title })}
    >
      <div className="flex flex-col gap-1.5">
        <Input
          autoFocus
          aria-label={t(texts.title)}
          placeholder={t(texts.titlePlaceholder)}
          maxLength={TITLE_LENGTH.max}
          value={draft.title}
          onChange={({ target }) => draft.change({ title: target.value })}
        />
        <p className={valid ? "text-muted text-xs" : "text-danger text-xs"}>{t(texts.titleLength(length))}</p>
      </div>
    </WizardStep>
  );
}

function LivestreamStep2({ task }: { task: ChatTask }) {
  const t = useText();
  const { saving, advance } = useAdvance(3);
  // A choice stays in the device draft until the step is submitted, as going back stores nothing
  // but the step number.
  const { language, change } = useLivestreamDraft(task);
  return (
    <WizardStep step={2} question={t(texts.askLanguage)} busy={saving} onSubmit={() => advance({ language })}>
      <div className="grid grid-cols-2 gap-2">
        {LIVESTREAM_LANGUAGES.map(([code, name]) => (
          <Chip key={code} selected={code === language} onClick={() => change({ language: code })}>
            {name}
          </Chip>
        ))}
      </div>
    </WizardStep>
  );
}

function LivestreamStep3({ task }: { task: ChatTask }) {
  const t = useText();
  const navigate = useNavigate();
  const isStillHere = useIsStillHere();
  const { isGivenUp, updateTaskState } = useTaskMode();
  const [busy, run] = useExclusive();
  const [micRefused, setMicRefused] = useState(false);
  const draft = useLivestreamDraft(task);
  const plan = planOf(task);

  // The order matters: no room is made before the microphone is granted, and the draft is not
  // emptied before the room exists, so a failed creation leaves it as it was.
  async function goLive() {
    // Leaving the task asks first.
    const isWanted = () => isStillHere() && !isGivenUp(task.id) && !isAsking();
    // Takes away the alert of an earlier refusal before asking again.
    setMicRefused(false);
    if (!(await mayUseMicrophone())) return setMicRefused(true);
    try {
      // isWanted is passed as a function, so that whoever calls it learns whether the user is
      // still waiting at that moment, not at the press.
      const room_id = await createLiveRoom(task.user_id, plan, isWanted);
      // The same address is stored as the task's result and opened below.
      const result_url = `${liveRoomPath(room_id)}?role=host`;
      const completed_at = serverTime();
      // The plan was read from the task, so emptying the draft does not touch the metadata stored
      // next.
      draft.change({ title: "", language: "zh" });
      const completion = updateTaskState(
        { status: "completed", completed_at, result_url, result_metadata: { room_id, ...plan } },
        task.id,
      );
      // Before that has a reply: whoever went back meanwhile would be put on air from there.
      await navigate(result_url);
      // Until then, a further press would begin another.
      await completion;
    } catch (error) {
      toast.error(t(texts.failed), { description: explainFailure(error) });
    }
  }

  return (
    <WizardStep
      step={3}
      question={t(texts.confirm)}
      action={t(busy ? texts.creating : texts.goLive)}
      busy={busy}
      onSubmit={() => run(goLive)}
    >
      <DetailList>
        <Detail label={t(texts.title)}>{plan.title}</Detail>
        <Detail label={t(texts.language)}>
          {LIVESTREAM_LANGUAGE_NAMES.get(plan.language) ?? plan.language}
        </Detail>
      </DetailList>
      <p className="text-muted text-xs">{t(texts.micNote)}</p>
      {micRefused && <Alert variant="destructive">{t(texts.micRequired)}</Alert>}
    </WizardStep>
  );
}

/** The position is the task's own step, so the wizard goes on where it stood, on any device. */
export default function LivestreamTaskWizard({ task }: { task: ChatTask }) {
  // A step other than 2 or 3 opens the first one.
  if (task.current_step === 2) return <LivestreamStep2 task={task} />;
  return task.current_step === 3 ? <LivestreamStep3 task={task} /> : <LivestreamStep1 task={task} />;
}
