import { Mic } from "lucide-react";
import { toast } from "sonner";
import { IconButton } from "@/ui/IconButton";
import { type ComposerLanguage, texts } from "./texts";

interface DictationButtonProps {
  language: ComposerLanguage;
  onPhrase: (phrase: string) => unknown;
}

export function DictationButton({ language }: DictationButtonProps) {
  return (
    <IconButton
      label={texts.voice[language]}
      title={texts.tapToSpeak[language]}
      icon={Mic}
      onClick={() => toast.error(texts.micFailed[language])}
    />
  );
}
