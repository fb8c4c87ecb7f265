/*
 * The form that starts a deck: topic, audience, slide count, template and attachments. The field
 * values live in the draft that the parent passes in, so they outlast this component, and each
 * field writes its change straight back to it. Submitting inserts a project row, then records its
 * id in the task's state, which is what makes the parent panel switch from this form to the
 * progress view. The draft loses its words only after that second step has worked.
 */
import { clsx } from "clsx";
import { Sparkles } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Input } from "@/ui/forms/Input";
import { Textarea } from "@/ui/forms/Textarea";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { AttachmentList } from "../attachments/AttachmentList";
import { taskAttachmentRoles } from "../attachments/attachmentRules";
import { useAttachments } from "../attachments/useAttachments";
import { startProject } from "../projects/projectInDraft";
import type { ChatTask } from "../tasks/chatTask";
import { PanelChoice, PanelFrame } from "../tasks/PanelFrame";
import { panelTexts } from "../tasks/panelTexts";
import { useTaskMode } from "../tasks/TaskModeProvider";
import { insertDeck } from "./api";
import { texts } from "./texts";
import { boundedCount, NO_WORDS, SLIDE_COUNTS, type useDeckDraft } from "./useDeckDraft";

/**
 * Offered as ready choices. Any other count, say 10, belongs to the custom field, which is then
 * highlighted.
 */
const USUAL_COUNTS = [5, 8, 12, 16];

/**
 * The key is what the project row stores as template_key; en and zh are only the label. Renaming a
 * key would leave stored decks with one that this list no longer offers.
 */
const PPT_TEMPLATES = [
  { key: "business-clean", en: "Business Clean", zh: "商务简洁" },
  { key: "creative", en: "Creative", zh: "创意风" },
  { key: "dark-luxury", en: "Dark Luxury", zh: "高端深色" },
  { key: "editorial-magazine", en: "Editorial", zh: "杂志风" },
];

/** The count follows each key, within its bounds. The field keeps the keys, so that "1" can become "14". */
function CustomCount({ count, onChange }: { count: number; onChange: (count: number) => void }) {
  const t = useText();
  // Null means that the field shows the real count. While someone types it holds their raw text,
  // which may differ from the bounded count; leaving the field sets it back to null, so the count
  // in force appears.
  const [typed, setTyped] = useState<string | null>(null);
  return (
    <label
      className={clsx(
        "flex items-center gap-2 text-sm",
        USUAL_COUNTS.includes(count) ? "text-muted" : "font-semibold text-accent",
      )}
    >
      {t(texts.custom)}
      <input
        type="number"
        {...SLIDE_COUNTS}
        value={typed ?? count}
        className="h-9 w-16 rounded-control border bg-fill px-2 tabular-nums"
        onBlur={() => setTyped(null)}
        onChange={({ target }) => {
          // The raw text is kept even when it is no number, so that the field can be emptied
          // before a new number is typed.
          setTyped(target.value);
          const number = Number.parseInt(target.value, 10);
          // An emptied field parses to NaN and leaves the last count in force. With 12 chosen,
          // clearing the field and leaving it shows 12 again. Anything that parses is bounded
          // first, so the draft does not receive the raw number.
          if (!Number.isNaN(number)) onChange(boundedCount(number));
        }}
      />
    </label>
  );
}

type Draft = ReturnType<typeof useDeckDraft>;

export function DeckSetup({ task, draft }: { task: ChatTask; draft: Draft }) {
  const t = useText();
  const { updateTaskState, exitTask } = useTaskMode();
  // Attachments hang on the task, not on the project, so they can be added before a project
  // exists. The submit button shows as loading while one is still uploading.
  const attachments = useAttachments(task, taskAttachmentRoles.ppt);

  // The values come from the draft as it was at submit, so typing during the request does not
  // change what is inserted.
  const create = useExclusiveMutation({
    async mutationFn({ topic, audience, count, template }: Draft) {
      // The row has to exist first, because the task's state refers to it by id. An audience of
      // spaces alone trims to an empty text and is stored as null.
      const id = await insertDeck({
        user_id: task.user_id,
        task_id: task.id,
        topic: topic.trim(),
        audience: audience.trim() || null,
        target_slide_count: count,
        template_key: template,
        status: "planning",
      });
      // If the task's state was not updated, the words stay in the form and can be submitted
      // again.
      if (await updateTaskState(startProject("ppt_project_id", id), task.id)) draft.change(NO_WORDS);
    },
    // Covers a failure of either step. The draft is untouched by then, so nothing typed is lost.
    onError: (error) => toast.error(t(panelTexts.startFailed(explainFailure(error)))),
  });

  return (
    <PanelFrame
      title={t(texts.title)}
      onClose={exitTask}
      onSubmit={() => create.mutate(draft)}
      footer={
        <Button
          type="submit"
          block
          icon={Sparkles}
          loading={create.isPending || attachments.uploading}
          disabled={!draft.topic.trim()}
        >
          {t(create.isPending ? texts.creating : panelTexts.generate)}
        </Button>
      }
    >
      <Input
        maxLength={LONGEST.ppt_projects.topic}
        aria-label={t(texts.topic)}
        placeholder={t(texts.topic)}
        value={draft.topic}
        onChange={({ target }) => draft.change({ topic: target.value })}
      />
      <Textarea
        rows={2}
        maxLength={LONGEST.ppt_projects.audience}
        aria-label={t(texts.audience)}
        placeholder={t(texts.audience)}
        value={draft.audience}
        onChange={({ target }) => draft.change({ audience: target.value })}
      />
      <PanelChoice
        label={t(texts.slideCount)}
        options={USUAL_COUNTS.map((value) => ({ value, label: String(value) }))}
        value={draft.count}
        onChange={(count) => draft.change({ count })}
      >
        <CustomCount count={draft.count} onChange={(count) => draft.change({ count })} />
      </PanelChoice>
      <PanelChoice
        label={t(texts.template)}
        options={PPT_TEMPLATES.map((each) => ({ value: each.key, label: t(each) }))}
        value={draft.template}
        onChange={(template) => draft.change({ template })}
      />
      <AttachmentList label={t(texts.attachments)} attachments={attachments} />
    </PanelFrame>
  );
}
