/*
 * Lays the subtitle lines over the video as a log that lets clicks through to what is beneath.
 * Each line shows the translation, or the source text while there is none, and adds the source in
 * small print where the two differ.
 */
import { useText } from "@/core/language/useText";
import type { SubtitleLine } from "./Interpreter";
import { textRule, texts } from "./texts";

export function SubtitleOverlay({ lines }: { lines: SubtitleLine[] }) {
  const t = useText(textRule);
  // The lines are stacked against the bottom edge, so when they outgrow the space it is the oldest
  // that are cut off at the top. Keying them by id lets a late translation update its line in
  // place.
  return (
    <div
      role="log"
      aria-label={t(texts.subtitles)}
      className="pointer-events-none absolute inset-x-5 top-2 bottom-12 flex flex-col items-center justify-end gap-1.5 overflow-hidden"
    >
      {lines.map(({ id, speaker_name, speaker_zumi_number, source_text, translated_text }) => (
        <div
          key={id}
          className="wrap-anywhere w-full max-w-xl animate-rise rounded-control bg-canvas/85 px-3.5 py-2 backdrop-blur-sm"
        >
          <p className="font-medium text-accent text-xs">
            {speaker_name ?? speaker_zumi_number ?? t(texts.speaker)}
          </p>
          <p dir="auto">{translated_text ?? source_text}</p>
          {translated_text && translated_text !== source_text && (
            <p dir="auto" className="text-muted text-xs italic">
              {source_text}
            </p>
          )}
        </div>
      ))}
    </div>
  );
}
