/*
 * Leads from picking or recording a video to its preview, with step deciding what is drawn. Both
 * ways wrap the video in a new draft, and a draft kept on the device goes straight to the preview.
 * PreviewStep brings its own page, and its onDone returns to the start.
 */
import { useEffect, useEffectEvent, useState } from "react";
import { useAuthReady } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { useHideBottomNav } from "@/core/shell/bottomNav";
import { Page } from "@/ui/frame/Page";
import { forgetDraft, newDraft, readDraft, type VideoDraft } from "./keptDraft";
import { PickStep } from "./PickStep";
import { PreviewStep } from "./PreviewStep";
import { RecordStep } from "./RecordStep";
import { texts } from "./texts";

type Step = { name: "pick" } | { name: "record" } | { name: "preview"; draft: VideoDraft };

const TITLES = { pick: texts.create, record: texts.recordVideo };

/** Each step owns its camera, recorder or file, and lets go of it when it is left. */
export default function CreateVideoPage() {
  const t = useText();
  const { accountId } = useAuthReady();
  const [step, setStep] = useState<Step>({ name: "pick" });
  useHideBottomNav(step.name !== "pick");

  /** A recording that was left ends too, and is dropped. */
  const previewFrom = (from: Step["name"], draft: VideoDraft) =>
    setStep((current) => (current.name === from ? { name: "preview", draft } : current));

  // Reading the draft takes time. If the user has begun to record by then, the step is no longer
  // "pick", and previewFrom leaves it alone.
  const restore = useEffectEvent((draft: VideoDraft | null) => draft && previewFrom("pick", draft));
  useEffect(() => {
    // A failed read is ignored, and the user simply starts from the pick step.
    if (accountId) readDraft(accountId).then(restore, () => {});
  }, [accountId]);

  function reset() {
    setStep({ name: "pick" });
    // Here step is still the value of this render, so the draft's id can be read although setStep
    // was called. Leaving a recording has no draft to forget.
    if (accountId && step.name === "preview") forgetDraft(accountId, step.draft.id).catch(() => {});
  }

  if (step.name === "preview") return <PreviewStep draft={step.draft} onDone={reset} />;
  return (
    <Page
      title={t(TITLES[step.name])}
      width="narrow"
      backFallback="/home/create"
      onBack={step.name === "pick" ? undefined : reset}
    >
      {step.name === "pick" && (
        <PickStep
          onRecord={() => setStep({ name: "record" })}
          onPicked={(video) => previewFrom("pick", newDraft(video))}
        />
      )}
      {step.name === "record" && (
        <RecordStep onRecorded={(video) => previewFrom("record", newDraft(video))} onNoCamera={reset} />
      )}
    </Page>
  );
}
