import { ChevronDown } from "lucide-react";
import { useState } from "react";
import { useObservable } from "@/core/async/useObservable";
import { Button } from "@/ui/actions/Button";
import type { PickText } from "../requestMicrophone";
import type { RtcCallState } from "../room/RtcCall";
import type { CallTranslation } from "../translation/CallTranslation";
import { type CallLanguages, canTranslate, targetLanguage } from "../translation/languages";
import { TranslateLanguageSheet } from "./TranslateLanguageSheet";
import { texts } from "./texts";

const MIC_LINES = {
  idle: "翻译重连中… · Reconnecting…",
  requesting: "🎤 Requesting microphone...",
  listening: "🎙️ Listening...",
  denied: "❌ Microphone denied - please allow in Chrome settings",
};

const whyNotTranslating = (languages: CallLanguages) =>
  languages.own && targetLanguage(languages)
    ? "Choose different languages to enable translation"
    : "Waiting for peer language…";

interface TranslationStatusProps {
  translation: CallTranslation;
  state: RtcCallState;
  /** Then nothing is recognised, and the service may hang up until the user speaks again. */
  muted: boolean;
  colour: string;
  t: PickText;
}

/** Which language the user is translated into, and whether that is happening. */
export function TranslationStatus({ translation, state, muted, colour, t }: TranslationStatusProps) {
  const languages = useObservable(translation.languages);
  const micStatus = useObservable(translation.micStatus);
  const isRefused = useObservable(translation.isRefused);
  const [sheetOpen, setSheetOpen] = useState(false);
  const shown = languages && (state === "calling" || state === "connected");
  if (!shown) return <div className="low:mt-1 mt-4 low:min-h-17 min-h-19" />;
  const target = targetLanguage(languages);
  const speechLine = isRefused ? t(texts.untranslated) : MIC_LINES[micStatus];
  const micLine = muted ? t(texts.muted) : speechLine;

  return (
    <div className="low:mt-1 mt-4 flex low:min-h-17 min-h-19 flex-col items-center low:gap-1 gap-3 text-muted text-sm">
      <button
        type="button"
        aria-label={t(texts.changeLanguage)}
        onClick={() => setSheetOpen(true)}
        style={{ color: colour }}
        className="flex h-11 items-center gap-2 rounded-full border border-current/50 bg-current/15 pr-3.5 pl-5 transition hover:bg-current/25"
      >
        <span className="font-semibold text-fg uppercase tracking-wide">
          {languages.own || "—"} → {target || "—"}
          {languages.ownOverride && "*"}
        </span>
        <ChevronDown aria-hidden className="size-4" />
      </button>

      {state === "connected" && <p>{canTranslate(languages) ? micLine : whyNotTranslating(languages)}</p>}
      {micStatus === "denied" && (
        <>
          <p className="text-xs">{t(texts.allowMicrophone)}</p>
          <Button size="sm" variant="soft" onClick={translation.listenNow}>
            Tap to start translation
          </Button>
        </>
      )}

      <TranslateLanguageSheet
        open={sheetOpen}
        current={target}
        defaultLang={languages.peer}
        onClose={() => setSheetOpen(false)}
        onPick={(code) => {
          translation.chooseTarget(code);
          setSheetOpen(false);
        }}
      />
    </div>
  );
}
