/*
 * Shows one contestant with flag, photo and delete button, and opens an inline editor for the
 * persona. The draft starts from the persona passed in, the fields write into it, and saving sends
 * what toSave derives from it. Saving and deleting both run through useContestantChange, so a
 * failure is toasted and the arena is reloaded however they end. The parent decides which row is
 * open; this component only asks for a change.
 */
import { Trash2 } from "lucide-react";
import { toast } from "sonner";
import { ConflictNotice } from "@/core/editing/ConflictNotice";
import { useDraft } from "@/core/editing/useDraft";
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

const PERSONA_LABELS = {
  avatar_personality: "AI Personality / AI人设",
  avatar_bio: "Bio / 简介",
  voice_id: "Voice ID / 声音ID",
};

interface ContestantAdminRowProps {
  contestant: Contestant;
  persona: Persona;
  /**
   * Controlled by the parent, which is how it can keep a single row open.
   */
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
  // The draft lives outside the editor's markup, so closing the editor does not discard it. The
  // collapsed row shows the draft's personality too, not the one in the persona prop.
  const edits = useDraft(persona);
  const { draft } = edits;
  // An input needs a string while the persona uses null for "not set", so null is shown as "" and
  // an emptied field goes back to null. Nothing is trimmed here, because that would swallow a
  // space while the user is still typing.
  const fieldOf = (name: keyof Persona) => ({
    value: draft[name] ?? "",
    onChange: ({ target }: { target: { value: string } }) => edits.edit({ [name]: target.value || null }),
  });

  // The order matters: the draft is marked as saved and the editor closed only after the write
  // resolves. If it throws, the later steps are skipped, so the editor stays open with the typed
  // text.
  const save = useContestantChange(async () => {
    // Only the voice ID is trimmed, at the moment of saving: " ab " is sent as "ab", and a field
    // of spaces as null.
    await saveContestantPersona(id, edits.toSave({ ...draft, voice_id: draft.voice_id?.trim() || null }));
    edits.saved();
    toast.success(t(consoleTexts.saved));
    onEditingChange(false);
  });
  // The question is asked inside the mutation, so the mutation counts as pending while the dialog
  // is open.
  const remove = useContestantChange(async () => {
    const question = {
      title: t(texts.confirmDelete),
      description: t(texts.deleteIsFinal(name)),
      confirmLabel: t(texts.delete),
    };
    // Declining ends the change normally, without a toast. The reload on settling still runs.
    if (!(await confirm({ ...question, danger: true }))) return;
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
        <IconButton size="sm" label={t(texts.delete)} icon={Trash2} onClick={() => remove.mutate()} />
      </div>
      <div className="flex items-center justify-between gap-3">
        <ContestantPhotoUpload contestantId={id} currentUrl={contestant.photo_url} />
        {!editing && (
          <p className="truncate text-muted text-sm">{draft.avatar_personality || t(texts.notSet)}</p>
        )}
      </div>
      {editing && (
        <Form onSubmit={() => save.mutate()} className="border-t pt-3">
          <Field label={PERSONA_LABELS.avatar_personality}>
            <Input
              maxLength={LONGEST.ai_avatars.personality}
              placeholder="e.g. warm, passionate, inspiring"
              {...fieldOf("avatar_personality")}
            />
          </Field>
          <Field label={PERSONA_LABELS.avatar_bio}>
            <Textarea
              rows={3}
              maxLength={LONGEST.ai_avatars.bio}
              placeholder="Background story for AI conversations..."
              {...fieldOf("avatar_bio")}
            />
          </Field>
          <Field label={PERSONA_LABELS.voice_id}>
            <Input
              maxLength={LONGEST.ai_avatars.voice_id}
              placeholder="ElevenLabs voice ID (leave empty for default)"
              {...fieldOf("voice_id")}
            />
          </Field>
          <ConflictNotice draft={edits} labels={PERSONA_LABELS} />
          <Button type="submit" variant="soft" loading={save.isPending}>
            {t(texts.savePersona)}
          </Button>
        </Form>
      )}
    </Card>
  );
}
