/*
 * Lists a film's shots with their number, scene and state, in a box that scrolls once it grows too
 * tall. The status of a shot is turned into an icon, a colour and a word, and the row draws all
 * three.
 */
import { clsx } from "clsx";
import { Circle, CircleCheck, CircleX, LoaderCircle } from "lucide-react";
import { useText } from "@/core/language/useText";
import { panelTexts } from "../tasks/panelTexts";
import type { Film } from "./api";
import { texts } from "./texts";

/**
 * An unknown status counts as waiting, so a new one does not break the list. "generating" and
 * "validating" look the same to the user, and their tint also carries the spinning.
 */
function lookOf(status: string) {
  switch (status) {
    case "succeeded":
      return { Icon: CircleCheck, tint: "text-success", word: panelTexts.done };
    case "failed":
      return { Icon: CircleX, tint: "text-danger", word: panelTexts.failed };
    case "generating":
    case "validating":
      return { Icon: LoaderCircle, tint: "animate-spin text-accent", word: texts.shotGenerating };
    default:
      return { Icon: Circle, tint: "text-subtle", word: texts.shotWaiting };
  }
}

export function ShotList({ shots }: Pick<Film, "shots">) {
  const t = useText();
  return (
    <ol
      aria-label={t(texts.shots)}
      className="max-h-40 divide-y overflow-y-auto rounded-control bg-fill px-3 text-sm"
    >
      {shots.map(({ shot_index, shot_data, status }) => {
        const { Icon, tint, word } = lookOf(status);
        // shot_index is both key and visible number, so it has to be unique within a film.
        return (
          <li key={shot_index} className="flex items-center gap-2 py-2">
            <Icon aria-hidden className={clsx("size-4 shrink-0", tint)} />
            <span className="text-muted tabular-nums">#{shot_index}</span>
            <span className="min-w-0 flex-1 truncate">{shot_data.scene || "—"}</span>
            <span className="text-muted text-xs">{t(word)}</span>
          </li>
        );
      })}
    </ol>
  );
}
