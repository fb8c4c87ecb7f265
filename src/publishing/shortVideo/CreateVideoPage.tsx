import { useState } from "react";
import { useText } from "@/core/language/useText";
import { useHideBottomNav } from "@/core/shell/bottomNav";
import { Page } from "@/ui/frame/Page";
import { PickStep } from "./PickStep";
import { PreviewStep } from "./PreviewStep";
import { RecordStep } from "./RecordStep";
import { texts } from "./texts";

type Step = { name: "pick" } | { name: "record" } | { name: "preview"; video: Blob };

const TITLES = { pick: texts.create, record: texts.recordVideo };

/** Each step owns its camera, recorder or file, and lets go of it when it is left. */
export default function CreateVideoPage() {
  const t = useText();
  const [step, setStep] = useState<Step>({ name: "pick" });
  useHideBottomNav(step.name !== "pick");
  const reset = () => setStep({ name: "pick" });
  const preview = (video: Blob) => setStep({ name: "preview", video });
  /** A recording that was left ends too, and is dropped. */
  const previewRecorded = (video: Blob) =>
    setStep((current) => (current.name === "record" ? { name: "preview", video } : current));

  if (step.name === "preview") return <PreviewStep video={step.video} onDone={reset} />;
  return (
    <Page
      title={t(TITLES[step.name])}
      width="narrow"
      backFallback="/home/create"
      onBack={step.name === "pick" ? undefined : reset}
    >
      {step.name === "pick" && <PickStep onRecord={() => setStep({ name: "record" })} onPicked={preview} />}
      {step.name === "record" && <RecordStep onRecorded={previewRecorded} onNoCamera={reset} />}
    </Page>
  );
}
