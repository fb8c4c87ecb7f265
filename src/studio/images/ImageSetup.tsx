/*
 * Collects what an image project needs: attachments, a prompt, an aspect ratio and a style, plus a
 * strength when one of the attachments serves as reference. The choices live in the draft passed
 * in, and the form only reads and changes it. Submitting inserts a project row built from the
 * draft and then ties its id to the chat task. If any step fails, the user gets a toast with the
 * reason.
 */
import { Sparkles } from "lucide-react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Slider } from "@/ui/forms/Slider";
import { Textarea } from "@/ui/forms/Textarea";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { AttachmentList } from "../attachments/AttachmentList";
import { shownRole } from "../attachments/attachmentRules";
import { startProject } from "../projects/projectInDraft";
import type { ChatTask } from "../tasks/chatTask";
import { PanelChoice, PanelFrame } from "../tasks/PanelFrame";
import { panelTexts } from "../tasks/panelTexts";
import { useTaskMode } from "../tasks/TaskModeProvider";
import { insertImageProject } from "./api";
import { IMAGE_STYLE_PRESETS, NO_STYLE } from "./imageStyles";
import { routeImageVendor } from "./routeImageVendor";
import { texts } from "./texts";
import { IMAGE_RATIOS, type useImageDraft } from "./useImageDraft";
import type { useReferences } from "./useReferences";

type Draft = ReturnType<typeof useImageDraft>;

/**
 * Moves in steps of 0.05 between 0.3 and 0.9, from freer to closer to the reference. The figure
 * keeps two decimals, so 0.5 shows as "0.50" and the text does not change length while sliding.
 */
function ReferenceStrength({ draft }: { draft: Draft }) {
  const t = useText();
  return (
    <div className="flex flex-col gap-1 text-muted text-xs">
      <p className="flex justify-between font-medium text-fg text-sm tabular-nums">
        {t(texts.strength)}
        <span>{draft.strength.toFixed(2)}</span>
      </p>
      <Slider
        label={t(texts.strength)}
        min={0.3}
        max={0.9}
        step={0.05}
        value={draft.strength}
        onValueChange={draft.setStrength}
      />
      <p className="flex justify-between">
        <span>{t(texts.freer)}</span>
        <span>{t(texts.closer)}</span>
      </p>
      <p>⚠️ {t(texts.mayRedraw)}</p>
      <p>{t(texts.composeTip)}</p>
    </div>
  );
}

export function ImageSetup({
  task,
  draft,
  references,
}: {
  task: ChatTask;
  draft: Draft;
  references: ReturnType<typeof useReferences>;
}) {
  const t = useText();
  const { updateTaskState, exitTask } = useTaskMode();
  // Until the query has data this counts as no files, so neither the strength slider nor the
  // warning about several files appears.
  const files = references.query.data ?? [];
  // Goes by the role that the rules yield for a file, not by the stored role alone. The same
  // answer decides whether the slider is shown and whether its value is saved, so a strength the
  // user cannot see is never stored.
  const hasReference = files.some(({ role }) => shownRole(references.rules, role) === "reference");

  const start = useExclusiveMutation({
    async mutationFn(prompt: string) {
      // Shared by the vendor suggestion and the inserted row, so both work from the same values.
      // Passing the language codes themselves through `t` yields the code of the language in use,
      // "en" or "zh".
      const request = {
        aspect_ratio: draft.aspect_ratio,
        language: t({ en: "en", zh: "zh" }),
        quality_priority: "balanced",
      } as const;
      // The suggestion is only logged; nothing of it enters the row below.
      console.info("[studio/images] the catalogue suggests:", routeImageVendor(request).rationale);
      // Null stands for a choice that does not apply: no style when the "none" preset is picked,
      // no strength without a reference. Otherwise `style` holds the preset's Chinese label,
      // because the options below use it as their value in either language.
      const { id } = await insertImageProject({
        ...request,
        user_id: task.user_id,
        task_id: task.id,
        prompt,
        style: draft.style_preset === NO_STYLE ? null : draft.style_preset,
        status: "planning",
        image_input_strength: hasReference ? draft.strength : null,
      });
      // Has to follow the insert, which supplies the id. It is awaited, so the button keeps
      // loading until the task knows its project, and a failure here reaches the same toast.
      await updateTaskState(startProject("image_project_id", id), task.id);
    },
    onError: (error) => toast.error(t(panelTexts.startFailed(explainFailure(error)))),
  });

  // The prompt is trimmed only for the check and on submit: " a cat " is sent as "a cat" while the
  // field keeps its spaces, and a prompt of nothing but spaces leaves the button disabled. The
  // button also shows loading while a reference uploads, but its label changes only for the start
  // itself.
  return (
    <PanelFrame
      title={t(texts.setupTitle)}
      onClose={exitTask}
      onSubmit={() => start.mutate(draft.prompt.trim())}
      footer={
        <Button
          type="submit"
          block
          icon={Sparkles}
          loading={start.isPending || references.uploading}
          disabled={!draft.prompt.trim()}
        >
          {t(start.isPending ? texts.starting : panelTexts.generate)}
        </Button>
      }
    >
      <AttachmentList label={t(texts.attachments)} attachments={references} />
      {files.length > 1 && <p className="text-warning text-xs">⚠️ {t(texts.onlyFirst)}</p>}
      {hasReference && <ReferenceStrength draft={draft} />}
      <Textarea
        rows={2}
        maxLength={LONGEST.image_projects.prompt}
        aria-label={t(texts.whatToDraw)}
        placeholder={t(texts.whatToDraw)}
        value={draft.prompt}
        onChange={({ target }) => draft.change({ prompt: target.value })}
      />
      <PanelChoice
        label={t(texts.aspect)}
        options={IMAGE_RATIOS.map((ratio) => ({ value: ratio, label: ratio }))}
        value={draft.aspect_ratio}
        onChange={(aspect_ratio) => draft.change({ aspect_ratio })}
      />
      <PanelChoice
        label={t(texts.style)}
        options={IMAGE_STYLE_PRESETS.map((preset) => ({ value: preset.zh, label: t(preset) }))}
        value={draft.style_preset}
        onChange={(style_preset) => draft.change({ style_preset })}
      />
      <p className="text-muted text-xs">{t(texts.hint)}</p>
    </PanelFrame>
  );
}
