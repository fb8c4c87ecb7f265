import { clsx } from "clsx";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Section } from "@/ui/frame/Section";
import { formatVoteCount } from "../season/figures";
import { type Contestant, cardFlag, medalColours } from "./contestant";
import { texts } from "./texts";

interface ContestantStripProps {
  contestants: Contestant[];
  selectedId?: string;
  onSelect(id: string): void;
  /** Left out when the contest is over. */
  onVote?: (id: string) => void;
  onChat(id: string): void;
}

export function ContestantStrip({ contestants, selectedId, onSelect, onVote, onChat }: ContestantStripProps) {
  const t = useText();
  return (
    <Section title={t(texts.contestants)}>
      <ul className="max-md:scrollbar-none -mx-4 flex gap-3 overflow-x-auto px-4 py-1.5">
        {contestants.map(({ id, name, photo_url, rank, country_code, total_votes }) => (
          <li
            key={id}
            aria-label={name}
            className={clsx(
              "w-44 shrink-0 overflow-hidden rounded-card border bg-surface transition",
              id === selectedId && "scale-103 border-accent",
            )}
          >
            <button
              type="button"
              aria-pressed={id === selectedId}
              onClick={() => onSelect(id)}
              className="dark relative grid h-52 w-full place-items-center bg-raised text-fg -outline-offset-2"
            >
              {photo_url ? (
                <img src={photo_url} alt="" loading="lazy" className="absolute size-full object-cover" />
              ) : (
                <span aria-hidden className="text-display text-muted">
                  {[...name][0]}
                </span>
              )}
              {medalColours(rank) && (
                <span
                  className={clsx(
                    "absolute top-2 left-2 rounded-full px-2 py-0.5 font-bold text-xs",
                    medalColours(rank),
                  )}
                >
                  #{rank}
                </span>
              )}
              <span className="absolute top-1 right-2 text-xl">{cardFlag(country_code)}</span>
              <span className="absolute inset-x-0 bottom-0 bg-linear-to-t from-black/85 via-black/60 px-3 pt-10 pb-2 text-left">
                <span className="block truncate font-semibold">{name}</span>
                <span className="block text-xs tabular-nums">
                  {formatVoteCount(total_votes)} {t(texts.votes)}
                </span>
              </span>
            </button>
            <div className="flex gap-1.5 p-2">
              <Button size="sm" variant="secondary" className="grow px-2" onClick={() => onChat(id)}>
                💬 My AI
              </Button>
              {onVote && (
                <Button size="sm" className="grow px-2" onClick={() => onVote(id)}>
                  {t(texts.vote)}
                </Button>
              )}
            </div>
          </li>
        ))}
      </ul>
    </Section>
  );
}
