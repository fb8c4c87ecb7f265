import { useObservable } from "@/core/async/useObservable";
import type { CallTranslation } from "../translation/CallTranslation";

export function Subtitles({ translation }: { translation: CallTranslation }) {
  const subtitles = useObservable(translation.subtitles);
  return (
    <div role="log" className="flex min-w-0 flex-col items-end gap-2">
      {subtitles.map(({ id, original, translated }) => (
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
