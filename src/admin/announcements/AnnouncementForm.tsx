import { toast } from "sonner";
import { useDraft } from "@/core/editing/useDraft";
import { toDateTimeLocal } from "@/core/format/dates";
import { Button } from "@/ui/actions/Button";
import { Checkbox } from "@/ui/forms/Checkbox";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { Select } from "@/ui/forms/Select";
import { Textarea } from "@/ui/forms/Textarea";
import { LONGEST_ANNOUNCEMENT } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { upperCaseOptions } from "../panelKit/controls/useOptions";
import { useConsoleDeed } from "../panelKit/data/useConsoleDeed";
import { FieldPair, RecordCard } from "../panelKit/display/layout";
import { words } from "../panelKit/texts";
import { useConsoleText } from "../panelKit/useConsoleText";
import { newAnnouncement, type Severity } from "./api";
import { audienceOf, targetFilterOf, unknownCountry } from "./audience";
import { refusals, texts } from "./texts";

const ANNOUNCEMENT_SEVERITIES: Severity[] = ["info", "warning", "urgent", "legal"];

const EMPTY_FORM = {
  title: "",
  body: "",
  severity: "info" as Severity,
  endsAt: "",
  allUsers: true,
  countries: "",
  minLevel: "",
};

interface AnnouncementFormProps {
  /** One that turned out not to have been stored is in the form again. */
  onRestored(): void;
  onSaved(): void;
}

export function AnnouncementForm({ onRestored, onSaved }: AnnouncementFormProps) {
  const t = useConsoleText();
  const { draft, edit, discard } = useDraft(EMPTY_FORM);
  const { title, body, severity, endsAt } = draft;
  const target_filter = targetFilterOf(draft);
  const save = useConsoleDeed(newAnnouncement(), {
    done: (_reply, { publish }) => (publish ? texts.published : texts.draftSaved),
    refusals,
    restore({ create }) {
      edit({
        title: create.title,
        body: create.body,
        severity: create.severity,
        endsAt: toDateTimeLocal(create.ends_at),
        ...audienceOf(create.target_filter),
      });
      onRestored();
    },
    onDone() {
      discard();
      onSaved();
    },
  });

  function submit(publish: boolean) {
    const unknown = unknownCountry(draft);
    if (!title.trim() || !body.trim()) toast.error(t(texts.required));
    else if (unknown) toast.error(t(words.unknownCountry(unknown)));
    else {
      const ends_at = endsAt ? new Date(endsAt).toISOString() : null;
      save.mutate({ create: { title, body, severity, target_filter, ends_at }, publish });
    }
  }

  const textOf = (field: "title" | "body" | "endsAt" | "countries" | "minLevel") => ({
    value: draft[field],
    onChange: ({ target }: { target: { value: string } }) => edit({ [field]: target.value }),
  });

  return (
    <RecordCard
      title={t(texts.new)}
      description={
        <>
          <p>{t(texts.note)}</p>
          <p>{t(texts.onDesktop)}</p>
        </>
      }
      actions={
        <>
          <Button size="sm" variant="secondary" disabled={save.isPending} onClick={() => submit(false)}>
            {t(texts.saveDraft)}
          </Button>
          <Button size="sm" disabled={save.isPending} onClick={() => submit(true)}>
            {t(texts.publishNow)}
          </Button>
        </>
      }
    >
      <Field label={t(texts.title)}>
        <Input maxLength={LONGEST_ANNOUNCEMENT.title} {...textOf("title")} />
      </Field>
      <Field label={t(texts.body)}>
        <Textarea rows={3} maxLength={LONGEST_ANNOUNCEMENT.body} {...textOf("body")} />
      </Field>
      <FieldPair stacksOnPhone>
        <Field label={t(texts.severity)}>
          <Select
            options={upperCaseOptions(ANNOUNCEMENT_SEVERITIES)}
            value={severity}
            onValueChange={(next) => edit({ severity: next })}
          />
        </Field>
        <Field label={t(texts.endsAt)}>
          <Input type="datetime-local" {...textOf("endsAt")} />
        </Field>
      </FieldPair>
      <Checkbox
        label={t(texts.allUsers)}
        checked={draft.allUsers}
        onCheckedChange={(on) => edit({ allUsers: on === true })}
      />
      {!draft.allUsers && (
        <>
          <FieldPair>
            <Field label={t(texts.countries)}>
              <Input {...textOf("countries")} />
            </Field>
            <Field label={t(texts.minLevel)}>
              <Input maxLength={20} {...textOf("minLevel")} />
            </Field>
          </FieldPair>
          <p className="text-muted text-xs">{t(texts.knownCountries)}</p>
        </>
      )}
    </RecordCard>
  );
}
