import { useQuery } from "@tanstack/react-query";
import { clsx } from "clsx";
import { Lock, Star } from "lucide-react";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { Progress } from "@/ui/content/Progress";
import { QueryView } from "@/ui/frame/QueryView";
import { ladderStandingQuery } from "./api";
import { progressFrom, rungOf, VIP_LADDER } from "./ladder";
import { texts } from "./texts";

function Rungs({ reached }: { reached: number }) {
  const t = useText();
  return (
    <ol className="grid grid-cols-6">
      {VIP_LADDER.map((rung, index) => {
        const isLit = index <= reached;
        const Icon = isLit ? Star : Lock;
        return (
          <li
            key={rung.key}
            aria-current={index === reached ? "step" : undefined}
            className={clsx(
              "flex flex-col items-center gap-1.5 text-2xs",
              isLit ? "text-warning" : "text-muted",
            )}
          >
            <span
              className={clsx(
                "grid size-9 place-items-center rounded-full",
                index === reached ? "bg-warning text-black" : isLit ? "bg-warning-soft" : "bg-fill",
              )}
            >
              <Icon aria-hidden className={clsx("size-4", isLit && "fill-current")} />
            </span>
            <span className={clsx(index === reached && "font-bold")}>{t(rung)}</span>
          </li>
        );
      })}
    </ol>
  );
}

function NextStep({ next, progress }: { next?: Text; progress: ReturnType<typeof progressFrom> }) {
  const t = useText();
  if (!next) return <p className="text-center font-semibold text-warning">{t(texts.highest)}</p>;
  if (!progress) return <p className="text-center text-muted">{t(texts.nextRung(next))}</p>;

  const { current, target } = progress;
  const label = t(texts.progressTo(next));
  return (
    <div className="flex flex-col gap-2">
      <p className="text-muted">{label}</p>
      <Progress label={label} value={current} max={target} tone="warning" />
      <p className="flex justify-between tabular-nums">
        <span className="font-semibold">{`${current}/${target}`}</span>
        <span className="text-muted">
          {t(current < target ? texts.more(target - current) : texts.qualified)}
        </span>
      </p>
    </div>
  );
}

export function RungCard({ userId }: { userId: string | undefined }) {
  const t = useText();
  const standing = useQuery(ladderStandingQuery(userId));

  return (
    <Card className="flex flex-col gap-4">
      <QueryView query={standing}>
        {({ level, counts }) => {
          const rung = rungOf(level);
          const reached = VIP_LADDER.indexOf(rung);
          return (
            <>
              <div className="flex items-center gap-2">
                <h2 className="text-headline">{t(rung)}</h2>
                <Badge variant="warning">{t(texts.current)}</Badge>
              </div>
              <Rungs reached={reached} />
              <div className="border-t pt-3 text-sm">
                <NextStep next={VIP_LADDER[reached + 1]} progress={progressFrom(rung, counts)} />
              </div>
            </>
          );
        }}
      </QueryView>
    </Card>
  );
}
