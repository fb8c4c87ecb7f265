/*
 * Draws one VIP pool as a card with its profit share, its number of slots and its benefits. The
 * tier picks the colours, while the user's current pool gets an accent border and its own closing
 * line.
 */
import { clsx } from "clsx";
import { Check } from "lucide-react";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import type { Tone } from "@/ui/tone";
import type { Pool } from "./api";
import { texts } from "./texts";

/**
 * Full class names are spelled out in these fields because Tailwind finds classes by scanning the
 * source text; names pieced together at run time would get no styles.
 */
type PoolStyle = { tone: Tone; border: string; glow: string; name: string };

/**
 * Serves both the VIP tier and any tier without a style of its own.
 */
const AMBER: PoolStyle = {
  tone: "warning",
  border: "border-warning/30",
  glow: "from-warning/10",
  name: "text-warning",
};
const VIP_POOL_CARD_STYLES: Partial<Record<string, PoolStyle>> = {
  VIP: AMBER,
  V1: { tone: "neutral", border: "border-line-strong", glow: "from-fill", name: "text-fg" },
  V2: { tone: "info", border: "border-info/30", glow: "from-info/10", name: "text-info" },
  V3: { tone: "success", border: "border-success/30", glow: "from-success/10", name: "text-success" },
};

/**
 * Takes a fraction despite the field's name: 0.0125 becomes "1.2500%". Null gives a dash, whereas
 * zero is a real share and reads "0.0000%".
 */
const formatShare = (fraction: number | null) =>
  fraction === null ? "—" : `${(fraction * 100).toFixed(4)}%`;

/**
 * A null `max_members` is shown as "∞". The English benefit text is the list key, so it should not
 * repeat within a pool.
 */
export function PoolCard({ pool }: { pool: Pool }) {
  const t = useText();
  // The tier must match a key exactly, capitals included, or the card turns amber.
  const style = VIP_POOL_CARD_STYLES[pool.tier] ?? AMBER;

  return (
    <Card
      className={clsx(
        "flex flex-col gap-3 bg-linear-to-br text-sm",
        style.glow,
        pool.isCurrent ? "border-accent ring-2 ring-accent/30" : style.border,
      )}
    >
      <div className="flex flex-wrap items-center gap-2">
        <h2 className={clsx("text-headline", style.name)}>{pool.tier}</h2>
        {pool.isCurrent && <Badge>{t(texts.current)}</Badge>}
        <Badge variant={style.tone} className="ml-auto">
          {t(texts.profitShare)}: {formatShare(pool.global_share_percent)}
        </Badge>
      </div>
      <p className="text-muted tabular-nums">
        {t(texts.slots)}: {pool.max_members?.toLocaleString() ?? "∞"}
      </p>
      <ul className="flex grow flex-col gap-1.5">
        {pool.benefits.map((benefit) => (
          <li key={benefit.en} className="flex gap-2">
            <Check aria-hidden className={clsx("mt-0.5 size-4 shrink-0", style.name)} />
            {t(benefit)}
          </li>
        ))}
      </ul>
      <p
        className={clsx(
          "border-t pt-3 text-center",
          pool.isCurrent ? "font-medium text-accent" : "text-muted",
        )}
      >
        {t(pool.isCurrent ? texts.currentTier : texts.earned)}
      </p>
    </Card>
  );
}
