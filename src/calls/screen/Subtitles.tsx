import { useObservable } from "@/core/async/useObservable";
import type { CallTranslation } from "../translation/CallTranslation";

interface SubtitlesProps {
  translation: CallTranslation;
  /** Where there is no room for more. */
  onlyNewest: boolean;
}

export function Subtitles({ translation, onlyNewest }: SubtitlesProps) {
  const subtitles = useObservable(translation.subtitles);
  return (
    <div role="log" className="flex min-w-0 flex-col items-end gap-2">
      {subtitles.slice(onlyNewest ? -1 : 0).map(({ id, original, translated }) => (
        <div
          key={id}
          className="wrap-anywhere max-w-md animate-rise rounded-card border bg-raised/90 px-4 py-2.5 text-right shadow-float backdrop-blur-md"
        >
          <p dir="auto" className="text-muted text-xs">
            {original}
          </p>
          <p dir="auto" className="font-medium text-base">
            {translated}
          </p>
        </div>
      ))}
    </div>
  );
}
