/*
 * Collects the name, country code, photo URL and bio of a new contestant and sends them with the
 * rank the parent supplies. The schema cleans the typed text on submit, so the deed receives
 * trimmed values, with null for blank optional ones. A refusal goes to the shared failure toast,
 * while a contestant handed back by the deed is written into the fields again and the parent is
 * told to show them.
 */
import { toast } from "sonner";
import * as z from "zod/mini";
import { useDeed } from "@/core/deeds/useDeed";
import { readCountryCode } from "@/core/identity/countries";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Card, CardFooter } from "@/ui/content/Card";
import { Form } from "@/ui/forms/Form";
import { FormField } from "@/ui/forms/FormField";
import { Input } from "@/ui/forms/Input";
import { Textarea } from "@/ui/forms/Textarea";
import { useZodForm } from "@/ui/forms/useZodForm";
import { LONGEST } from "../../../../supabase/functions/_shared/catalogues/textLimits";
import { newContestant } from "./api";
import { texts } from "./texts";
import { reportContestantFailure } from "./useContestantChange";

/**
 * Trimming comes before the length check, so a name of spaces only fails as empty.
 */
const required = z.string().check(z.trim(), z.minLength(1));
/**
 * Blank text becomes null rather than an empty string: "  " gives null and " x " gives "x".
 */
const optional = z.pipe(
  z.string(),
  z.transform((text) => text.trim() || null),
);
/**
 * An unrecognised code turns into "", which the required check piped after it rejects. The input
 * shows upper case, but the form value can still be lower case until it passes through here.
 */
const countryCode = z.pipe(
  z.string(),
  z.transform((text) => readCountryCode(text) ?? ""),
);
const contestantSchema = z.object({
  name: required,
  country_code: z.pipe(countryCode, required),
  photo_url: optional,
  avatar_bio: optional,
});

interface AddContestantFormProps {
  /** While it is hidden it keeps what was typed. */
  shown: boolean;
  rank: number;
  /** One that turned out not to have been added is in the form again. */
  onRestored(): void;
  onHide(): void;
}

export function AddContestantForm({ shown, rank, onRestored, onHide }: AddContestantFormProps) {
  const t = useText();
  const form = useZodForm(contestantSchema, {
    defaultValues: { name: "", country_code: "", photo_url: "", avatar_bio: "" },
  });
  const add = useDeed(newContestant(), {
    onRefused: ({ error }) => reportContestantFailure(error),
    // The inputs work with strings, so the nulls made by the schema are turned back into "".
    restore({ name, country_code, photo_url, avatar_bio }) {
      form.reset({ name, country_code, photo_url: photo_url ?? "", avatar_bio: avatar_bio ?? "" });
      onRestored();
    },
    onDone() {
      toast.success(t(texts.added));
      form.reset();
      onHide();
    },
  });
  const submit = form.handleSubmit(
    (contestant) => add.mutate({ ...contestant, rank }),
    () => toast.error(t(texts.required)),
  );

  // This return must stay below the hooks: they have to run on every render, and they hold the
  // typed values while nothing is drawn.
  if (!shown) return null;
  return (
    <Card variant="accent">
      <Form aria-label={t(texts.add)} onSubmit={submit}>
        <FormField form={form} name="name" label={t(texts.name)} required>
          {(field) => <Input maxLength={LONGEST.contestants.name} placeholder="María González" {...field} />}
        </FormField>
        <FormField form={form} name="country_code" label={t(texts.country)} required>
          {(field) => (
            <Input maxLength={2} placeholder="e.g. CO" {...field} value={field.value.toUpperCase()} />
          )}
        </FormField>
        <FormField form={form} name="photo_url" label={t(texts.photoUrl)}>
          {(field) => <Input inputMode="url" placeholder="https://..." {...field} />}
        </FormField>
        <FormField form={form} name="avatar_bio" label={t(texts.bio)}>
          {(field) => (
            <Textarea
              rows={2}
              maxLength={LONGEST.contestants.avatar_bio}
              placeholder="Short bio..."
              {...field}
            />
          )}
        </FormField>
        <CardFooter className="mt-0">
          <Button variant="ghost" onClick={onHide}>
            {t(texts.cancel)}
          </Button>
          <Button type="submit" loading={add.isPending}>
            {t(texts.save)}
          </Button>
        </CardFooter>
      </Form>
    </Card>
  );
}
