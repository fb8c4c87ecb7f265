import { Trash2 } from "lucide-react";
import { useForm } from "react-hook-form";
import { toast } from "sonner";
import { regionalIndicatorFlag } from "@/core/identity/countries";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Card } from "@/ui/content/Card";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Textarea } from "@/ui/forms/Textarea";
import { confirm } from "@/ui/overlays/confirm";
import { LONGEST } from "../../../../supabase/functions/_shared/catalogues/textLimits";
import type { Contestant } from "../../contestants/contestant";
import { texts as consoleTexts } from "../texts";
import { deleteContestant, type Persona, saveContestantPersona } from "./api";
import { ContestantPhotoUpload } from "./ContestantPhotoUpload";
import { texts } from "./texts";
import { useContestantChange } from "./useContestantChange";

interface ContestantAdminRowProps {
  contestant: Contestant;
  persona: Persona;
  editing: boolean;
  onEditingChange(editing: boolean): void;
}

export function ContestantAdminRow({
  contestant,
  persona,
  editing,
  onEditingChange,
}: ContestantAdminRowProps) {
  const t = useText();
  const { id, name, country_code } = contestant;
  const { register, handleSubmit, watch } = useForm({
    values: persona,
    resetOptions: { keepDirtyValues: true },
  });

  const save = useContestantChange(async (edited: Persona) => {
    await saveContestantPersona(id, edited);
    toast.success(t(consoleTexts.saved));
    onEditingChange(false);
  });
  const remove = useContestantChange(async () => {
    if (!(await confirm({ title: t(texts.confirmDelete), confirmLabel: t(texts.delete), danger: true })))
      return;
    await deleteContestant(id);
    toast.success(t(texts.deleted));
  });

  return (
    <Card role="group" aria-label={name} className="flex flex-col gap-3">
      <div className="flex items-center gap-2">
        <span className="text-xl">{regionalIndicatorFlag(country_code) || "🌍"}</span>
        <p className="min-w-0 flex-1 truncate font-semibold">
          {name} <span className="font-normal text-muted text-sm">{country_code}</span>
        </p>
        <Button size="sm" variant="soft" aria-expanded={editing} onClick={() => onEditingChange(!editing)}>
          {t(editing ? texts.close : texts.edit)}
        </Button>
        <IconButton
          size="sm"
          label={t(texts.delete)}
          icon={Trash2}
          onClick={() => remove.mutate(undefined)}
        />
      </div>
      <div className="flex items-center justify-between gap-3">
        <ContestantPhotoUpload contestantId={id} currentUrl={contestant.photo_url} />
        {!editing && <p className="truncate text-muted text-sm">{watch("personality") || t(texts.notSet)}</p>}
      </div>
      {editing && (
        <Form onSubmit={handleSubmit((edited) => save.mutate(edited))} className="border-t pt-3">
          <Field label="AI Personality / AI人设">
            <Input
              maxLength={LONGEST.ai_avatars.personality}
              placeholder="e.g. warm, passionate, inspiring"
              {...register("personality")}
            />
          </Field>
          <Field label="Bio / 简介">
            <Textarea
              rows={3}
              maxLength={LONGEST.ai_avatars.bio}
              placeholder="Background story for AI conversations..."
              {...register("bio")}
            />
          </Field>
          <Field label="Voice ID / 声音ID">
            <Input
              maxLength={LONGEST.ai_avatars.voice_id}
              placeholder="ElevenLabs voice ID (leave empty for default)"
              {...register("voiceId")}
            />
          </Field>
          <Button type="submit" variant="soft" loading={save.isPending}>
            {t(texts.savePersona)}
          </Button>
        </Form>
      )}
    </Card>
  );
}
