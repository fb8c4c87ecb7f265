import { clsx } from "clsx";
import { useText } from "@/core/language/useText";
import { scrollIntoView } from "../bubble/scrollIntoView";
import type { VoiceMode } from "./api";
import { texts } from "./texts";
import type { TranscriptEntry } from "./VoiceChat";

export function Transcript({ entries, mode }: { entries: TranscriptEntry[]; mode: VoiceMode }) {
  const t = useText();
  const replyLook = mode === "contestant" ? "bg-info-soft text-info" : "bg-success-soft text-success";
  return (
    <div
      role="log"
      aria-label={t(texts.transcript)}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: it must scroll by keyboard too
      tabIndex={0}
      className="scrollbar-none relative flex h-[28dvh] min-h-16 w-full max-w-narrow flex-col gap-2 overflow-y-auto"
    >
      {entries.map(({ id, role, text, lang }) => (
        <p
          key={id}
          ref={scrollIntoView}
          className={clsx(
            "wrap-anywhere max-w-[85%] rounded-card px-3.5 py-2 text-sm first:mt-auto",
            role === "user"
              ? "self-end rounded-tr-md bg-fill-strong"
              : ["self-start rounded-tl-md", replyLook],
          )}
        >
          {mode === "translate" && <span className="mr-2 font-semibold text-2xs">{t(lang.entryTag)}</span>}
          {text}
        </p>
      ))}
    </div>
  );
}
