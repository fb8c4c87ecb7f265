/*
 * Shows the form for scheduling a session and creates it on submit. The address supplies the kind
 * and whether translation starts out ticked; the kind in turn decides the heading, the title's
 * label and the default title. What is typed stays text in the form until the schema checks it and
 * turns it into the plan that createSession takes. Success leads to the details page, while a
 * failure becomes a sign-in request, an error at the start time or an alert in the footer.
 */
import { useId } from "react";
import { Controller } from "react-hook-form";
import { useSearchParams } from "react-router";
import * as z from "zod/mini";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import { toDateTimeLocal } from "@/core/format/dates";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { DEFAULT_TITLES } from "@/messaging/cards/notices/invitation";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { Card } from "@/ui/content/Card";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Checkbox } from "@/ui/forms/Checkbox";
import { Form } from "@/ui/forms/Form";
import { FormField } from "@/ui/forms/FormField";
import { Input } from "@/ui/forms/Input";
import { useZodForm } from "@/ui/forms/useZodForm";
import { Page } from "@/ui/frame/Page";
import { useNavigate } from "@/ui/frame/useNavigate";
import { LONGEST_MEETING } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { detailsPath } from "../session/paths";
import { createSession } from "./api";
import { defaultSessionStart, earliestSessionStart } from "./sessionStart";
import { SESSION_KIND_LABELS, textRule, texts } from "./texts";

/**
 * Minutes. The usual value is the initial one, the placeholder and what an emptied field counts
 * as.
 */
const DURATION = { min: 5, max: 480, usual: 60 };
/**
 * Has the same shape as DURATION, so that one schema builder and one field builder serve both.
 */
const AUDIENCE = { min: 2, max: 5000, usual: 100 };

/**
 * A missing or unknown type in the address becomes "meeting" instead of failing the page.
 */
const kindSchema = z.catch(z.enum(["meeting", "livestream", "competition", "education"]), "meeting");

/**
 * Built from the current translator, since the messages are stored in the schema as finished text.
 */
function planSchema(t: (text: Text) => string) {
  // Turns typed text into a whole number within the range, both ends included. With DURATION, ""
  // is not a number and gives 60, "90" gives 90, and "3" is refused with "From 5 to 480". Zero
  // also gives 60, because || passes over it before the range is checked.
  const count = ({ min, max, usual }: typeof DURATION) =>
    z.pipe(
      z.pipe(
        z.string(),
        z.transform((typed) => Number.parseInt(typed, 10) || usual),
      ),
      z.number().check(z.refine((value) => value >= min && value <= max, t(texts.between(min, max)))),
    );
  // The start has to be checked before it is transformed, as toISOString throws on an invalid
  // date. The field's value carries no time zone, so it is read as the device's local time and
  // sent as UTC. A title may be blank here; submitting fills it in.
  return z.object({
    title: z.string().check(z.trim()),
    scheduled_at: z.pipe(
      z.string().check(z.refine((typed) => !Number.isNaN(Date.parse(typed)), t(texts.startMissing))),
      z.transform((typed) => new Date(typed).toISOString()),
    ),
    scheduled_duration_min: count(DURATION),
    max_audience: count(AUDIENCE),
    translation_enabled: z.boolean(),
  });
}

export default function ActivityNewPage() {
  const t = useText(textRule);
  const navigate = useNavigate();
  const askToSignIn = useAskToSignIn();
  // The submit button stands in the page's footer, outside the form element, and is tied to it by
  // this id.
  const formId = useId();
  const [query] = useSearchParams();
  const kind = kindSchema.parse(query.get("type"));
  // Serves both as the placeholder and as the title that is sent when the field is left blank.
  const defaultTitle = t(DEFAULT_TITLES[kind]);

  // The numbers start out as strings because the schema parses typed text. Only the parsed output
  // has numbers.
  const form = useZodForm(planSchema(t), {
    defaultValues: {
      title: "",
      scheduled_at: toDateTimeLocal(defaultSessionStart()),
      scheduled_duration_min: String(DURATION.usual),
      max_audience: String(AUDIENCE.usual),
      translation_enabled: query.get("translation") === "1",
    },
  });
  const create = useExclusiveMutation({
    mutationFn: createSession,
    // Replaces the form in the history, so that going back from the details does not return to a
    // form already submitted.
    onSuccess: ({ session_id }) => navigate(detailsPath(session_id), { replace: true }),
    // Sorts failures by where the user can act on them. Anything without a case of its own goes to
    // the form's root error, which the footer shows.
    onError(error) {
      const code = failureCode(error);
      if (code === "UNAUTHORIZED") askToSignIn(explainFailure(error));
      else if (code === "START_IS_PAST") {
        // The time may have passed while the form stood open, so the backend's refusal is shown at
        // the field itself, which also takes the focus.
        form.setError("scheduled_at", { message: t(texts.startPast) }, { shouldFocus: true });
      } else form.setError("root", { message: explainFailure(error) });
    },
  });
  // Runs only once the schema has passed. The title is already trimmed, so one of nothing but
  // spaces is empty and gives way to the default.
  const submit = form.handleSubmit((plan) =>
    create.mutate({ ...plan, title: plan.title || defaultTitle, session_type: kind }),
  );
  // The form stays until the details' page has come.
  const creating = create.isPending || create.isSuccess;
  // Root errors belong to no field, and react-hook-form drops them at the next submit, so an old
  // alert does not outlast a new attempt.
  const failure = form.formState.errors.root?.message;

  // AmountInput reports its value through onValueChange, so the field's onChange is taken out of
  // the spread and passed under that name.
  const countField = (
    name: "scheduled_duration_min" | "max_audience",
    label: Text,
    { usual }: typeof DURATION,
  ) => (
    <FormField form={form} name={name} label={t(label)}>
      {({ onChange, ...field }) => (
        <AmountInput inputMode="numeric" placeholder={String(usual)} {...field} onValueChange={onChange} />
      )}
    </FormField>
  );

  return (
    <Page
      title={t(texts.heading(SESSION_KIND_LABELS[kind]))}
      width="narrow"
      footer={
        <>
          {failure && <Alert variant="destructive">{failure}</Alert>}
          <Button type="submit" form={formId} size="lg" loading={creating}>
            {t(creating ? texts.creating : texts.schedule)}
          </Button>
        </>
      }
    >
      <Form id={formId} onSubmit={submit}>
        <FormField form={form} name="title" label={t(texts.title(SESSION_KIND_LABELS[kind]))}>
          {(field) => <Input {...field} maxLength={LONGEST_MEETING.title} placeholder={defaultTitle} />}
        </FormField>
        <FormField form={form} name="scheduled_at" label={t(texts.start)} hint={t(texts.startHint)}>
          {(field) => (
            <Input {...field} type="datetime-local" min={toDateTimeLocal(earliestSessionStart())} />
          )}
        </FormField>
        <div className="grid grid-cols-2 items-start gap-3">
          {countField("scheduled_duration_min", texts.duration, DURATION)}
          {countField("max_audience", texts.audience, AUDIENCE)}
        </div>
        <Card>
          <Controller
            control={form.control}
            name="translation_enabled"
            render={({ field }) => (
              <Checkbox
                checked={field.value}
                onCheckedChange={field.onChange}
                label={`🌐 ${t(texts.translation)}`}
                description={t(texts.translationHint)}
              />
            )}
          />
        </Card>
      </Form>
    </Page>
  );
}
