import { clsx } from "clsx";
import { Mic } from "lucide-react";
import { useEffect, useEffectEvent, useState } from "react";
import { toast } from "sonner";
import { createLatest } from "@/core/async/latest";
import { useExclusive } from "@/core/async/useExclusive";
import { useLanguage } from "@/core/language/LanguageProvider";
import { useSpeechToText } from "@/core/voice/useSpeechToText";
import { IconButton } from "@/ui/actions/IconButton";
import { useSeen } from "@/ui/actions/useSeen";
import { type ComposerLanguage, texts } from "./texts";

interface DictationButtonProps {
  language: ComposerLanguage;
  onPhrase: (phrase: string) => unknown;
}

/** Listens until it is tapped again, and hands on each spoken phrase as it is finished. */
export function DictationButton({ language, onPhrase }: DictationButtonProps) {
  const { lang } = useLanguage();
  const { transcript, isListening, micStatus, start, stop, finish } = useSpeechToText();

  const handOn = useEffectEvent(async (phrase: string) => onPhrase(phrase));
  useEffect(() => {
    if (transcript)
      handOn(transcript).catch((error) => console.warn("[messaging/composer] a phrase was not sent:", error));
  }, [transcript]);

  const [finishing, run] = useExclusive();
  const [attempts] = useState(createLatest);
  // Two taps in a row start it once.
  const isSeen = useSeen(micStatus);

  async function listen() {
    const isWanted = attempts.begin();
    if (!(await start(lang)) && isWanted()) toast.error(texts.micFailed[language]);
  }

  function toggle() {
    if (isListening) void run(finish);
    else if (micStatus !== "requesting") void listen();
    else if (isSeen) {
      // On a slow line it would go on later, and send what is said by somebody who takes it for off.
      attempts.cancel();
      stop();
    }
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
      loading={finishing}
      onClick={toggle}
    />
  );
}
