import { useState } from "react";
import { CardButton } from "@/ui/content/Card";
import { Page } from "@/ui/frame/Page";
import { DemoStream } from "./DemoStream";
import { DEMO_AUDIENCE, DEMO_TRANSLATION_LANGUAGES, type DemoLanguage } from "./script";

export function LegacyViewerConsole({ onBack }: { onBack: () => void }) {
  const [language, setLanguage] = useState<DemoLanguage>(DEMO_TRANSLATION_LANGUAGES[1]);
  const [choosing, setChoosing] = useState(true);
  const [outputs, setOutputs] = useState({ voice: true, subtitles: true });

  if (!choosing) {
    return (
      <DemoStream
        language={language}
        outputs={outputs}
        onOutputsChange={setOutputs}
        onChooseLanguage={() => setChoosing(true)}
      />
    );
  }

  return (
    <Page
      title="选择语言 / Choose Language"
      subtitle="Select your preferred listening language"
      width="narrow"
      onBack={onBack}
    >
      <div className="flex items-center gap-3 rounded-card bg-danger-soft px-4 py-3">
        <span className="size-2.5 shrink-0 animate-pulse rounded-full bg-danger" />
        <div>
          <p className="font-semibold text-danger">AI翻译直播进行中</p>
          <p className="text-muted text-xs">Live Translation Stream Active · {DEMO_AUDIENCE} viewers</p>
        </div>
      </div>
      <div className="grid grid-cols-2 gap-2">
        {DEMO_TRANSLATION_LANGUAGES.map((choice) => (
          <CardButton
            key={choice.code}
            aria-pressed={choice === language}
            className="flex items-center gap-3 font-medium"
            onClick={() => {
              setLanguage(choice);
              setChoosing(false);
            }}
          >
            <span aria-hidden className="text-2xl">
              {choice.flag}
            </span>
            {choice.label}
          </CardButton>
        ))}
      </div>
    </Page>
  );
}
