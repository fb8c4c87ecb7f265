import { clsx } from "clsx";
import { Mic } from "lucide-react";
import { useEffect, useEffectEvent } from "react";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { useLanguage } from "@/core/language/LanguageProvider";
import { useSpeechToText } from "@/core/voice/useSpeechToText";
import { IconButton } from "@/ui/actions/IconButton";
import { type ComposerLanguage, texts } from "./texts";

interface DictationButtonProps {
  language: ComposerLanguage;
  onPhrase: (phrase: string) => unknown;
}

/** Listens until it is tapped again, and hands on each spoken phrase as it is finished. */
export function DictationButton({ language, onPhrase }: DictationButtonProps) {
  const { lang } = useLanguage();
  const { transcript, isListening, micStatus, start, finish } = useSpeechToText();

  const handOn = useEffectEvent(async (phrase: string) => onPhrase(phrase));
  useEffect(() => {
    if (transcript)
      handOn(transcript).catch((error) => console.warn("[messaging/composer] a phrase was not sent:", error));
  }, [transcript]);

  const [busy, run] = useExclusive();
  async function toggle() {
    if (isListening) await finish();
    else if (!(await start(lang))) toast.error(texts.micFailed[language]);
  }

  return (
    <IconButton
      label={texts.voice[language]}
      title={(isListening ? texts.tapToStop : texts.tapToSpeak)[language]}
      icon={Mic}
      variant={isListening ? "danger" : "ghost"}
      aria-pressed={isListening}
      className={clsx(
        isListening && "animate-pulse",
        micStatus === "requesting" && "bg-danger-soft text-danger",
      )}
      loading={busy && isListening}
      onClick={() => run(toggle)}
    />
  );
}
