/*
 * Keeps the state of the registration wizard and carries out its actions. Typed entries go to
 * React state and to the device together, while the step and the knowledge base id live in memory
 * only. The data flows from the answers to an upload, from there to a knowledge base id, and with
 * that id into the supporting text and the final registration. Both mutations share one error
 * handler and one busy flag.
 */
import { useState } from "react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { UNSENT_PREFIX } from "@/core/auth/session";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { deviceStore } from "@/platform/deviceStore";
import { useNavigate } from "@/ui/frame/useNavigate";
import { lengthOf } from "../../../supabase/functions/_shared/catalogues/lengthOf";
import { formatRegistrationQa } from "../contestant/registrationQa";
import type { PageantEvent } from "../events/api";
import { DASHBOARD_PATH } from "../events/paths";
import { usePageantTheme } from "../theme/theme";
import { ingestKnowledge, missingIn, registerContestant } from "./api";
import {
  EMPTY_ENTRIES,
  type Entries,
  entriesSchema,
  faultInAnswers,
  questionsOf,
  SUPPORTING_LENGTH,
} from "./entries";
import { refusals, texts } from "./texts";

export type Wizard = ReturnType<typeof useWizard>;

/**
 * The entries stay on the device: a step may send the user away, say to make an avatar, and a registration that is turned
 * down, perhaps for a photo, can be made again.
 */
export function useWizard(event: PageantEvent, userId: string | undefined) {
  const t = useText();
  const navigate = useNavigate();
  const theme = usePageantTheme(event.theme_config);
  const [step, setStep] = useState(1);
  // Holds both user and event, so drafts for two events, or of two users on one device, do not
  // overwrite each other.
  const entriesKey = `${UNSENT_PREFIX}${userId}:pageant:${event.id}`;
  // Read once, on mount. The schema checks what was stored, and without a usable draft the wizard
  // starts from empty entries.
  const [entries, setEntries] = useState(
    () => deviceStore.getJson(entriesKey, entriesSchema) ?? EMPTY_ENTRIES,
  );
  // Lost on a remount, as is the step. The user then starts again at step 1, and saving the
  // answers on the way sets a new id.
  const [knowledgeBaseId, setKnowledgeBaseId] = useState<string>();
  const next = () => setStep(step + 1);

  // Merges into the entries of the current render, so fields that change together belong in one
  // call; a second call in the same event would drop the first one's change.
  function enter(changes: Partial<Entries>) {
    const entered = { ...entries, ...changes };
    setEntries(entered);
    deviceStore.setJson(entriesKey, entered);
  }

  // A list of missing requirements takes precedence, as it tells the user more than the general
  // explanation.
  function onError(error: Error) {
    const missing = missingIn(error);
    toast.error(missing ? t(texts.missing(missing)) : explainFailure(error, refusals));
  }

  const ingest = useExclusiveMutation({
    mutationFn: ingestKnowledge,
    // The step advances only here, so a failed upload leaves the user on the same step with the
    // text intact.
    onSuccess({ knowledge_base_id }, { source_label }) {
      toast.success(t(source_label === "registration_qa" ? texts.answersSaved : texts.supportingSaved));
      setKnowledgeBaseId(knowledge_base_id);
      next();
    },
    onError,
  });

  const register = useExclusiveMutation({
    mutationFn: (submitted: Entries) => registerContestant(event.slug, submitted, knowledgeBaseId),
    onSuccess() {
      toast.success(t(texts.submitted));
      navigate(DASHBOARD_PATH);
    },
    onError,
  });

  // Checks trimmed answers and uploads trimmed answers, so padding with spaces does not reach the
  // minimum of 50. No id is sent, so saving again after going back begins a new knowledge base.
  function saveAnswers() {
    const fault = faultInAnswers(entries.answers);
    const pairs = questionsOf(theme).map((q, index) => ({ q, a: entries.answers[index]?.trim() ?? "" }));
    if (fault) toast.error(t(fault));
    else ingest.mutate({ text: formatRegistrationQa(pairs), source_label: "registration_qa" });
  }

  // Blank text skips the upload and keeps the id as it is. Otherwise the id from the answers is
  // sent along, so the text joins that knowledge base.
  function saveSupportingText() {
    const text = entries.supportingText.trim();
    if (!text) next();
    else if (lengthOf(text) < SUPPORTING_LENGTH.min) toast.error(t(texts.tooShort));
    else ingest.mutate({ text, source_label: "supporting_doc", knowledge_base_id: knowledgeBaseId });
  }

  return {
    eventId: event.id,
    slug: event.slug,
    theme,
    step,
    entries,
    hasKnowledgeBase: knowledgeBaseId !== undefined,
    isBusy: ingest.isPending || register.isPending,
    enter,
    next,
    back: () => setStep(step - 1),
    saveAnswers,
    saveSupportingText,
    submit: () => register.mutate(entries),
  };
}
