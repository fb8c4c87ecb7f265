/*
 * Shows where the user stands on the VIP ladder: the current level, the row of rungs and the
 * progress to the next one. One standing query feeds all three. The position on the ladder is
 * worked out from the next rung and not from the level, because a level may lie off the ladder.
 */
import { useQuery } from "@tanstack/react-query";
import { clsx } from "clsx";
import { Lock, Star } from "lucide-react";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { Progress } from "@/ui/content/Progress";
import { QueryView } from "@/ui/frame/QueryView";
import { ladderStandingQuery } from "./api";
import { type Standing, standingName, VIP_LADDER } from "./ladder";
import { texts } from "./texts";

/**
 * `reached` is the index of the highest rung attained. With -1 no rung is lit, as for someone
 * whose next rung is the first. The grid has six columns, one for each entry of VIP_LADDER, so a
 * change in the ladder's length needs a change here.
 */
function Rungs({ reached }: { reached: number }) {
  const t = useText();
  return (
    <ol className="grid grid-cols-6">
      {VIP_LADDER.map((rung, index) => {
        // Rungs below the reached one stay lit as well; only the reached one is filled solid and
        // set in bold.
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

/**
 * With 40 of 100 members it shows "40/100" and "60 more". Once members equal or exceed the need,
 * the text says qualified, though the level itself changes only when the query returns a new one.
 */
function NextStep({ next }: Pick<Standing, "next">) {
  const t = useText();
  // A null `next` means the top of the ladder.
  if (!next) return <p className="text-center font-semibold text-warning">{t(texts.highest)}</p>;

  const { level, members, needed } = next;
  const label = t(texts.progressTo(standingName(level)));
  return (
    <div className="flex flex-col gap-2">
      <p className="text-muted">{label}</p>
      <Progress label={label} value={members} max={needed} tone="warning" />
      <p className="flex justify-between tabular-nums">
        <span className="font-semibold">{`${members}/${needed}`}</span>
        <span className="text-muted">
          {t(members < needed ? texts.more(needed - members) : texts.qualified)}
        </span>
      </p>
    </div>
  );
}

/**
 * Next "v" sits at index 2, so `reached` is 1 and the first two rungs are lit. Next "qualified"
 * gives 0 - 1 = -1. With no next rung, the last index, 5, lights them all.
 */
export function RungCard({ userId }: { userId: string | undefined }) {
  const t = useText();
  const standing = useQuery(ladderStandingQuery(userId));

  return (
    <Card className="flex flex-col gap-4">
      <QueryView query={standing}>
        {({ level, next }) => (
          <>
            <div className="flex items-center gap-2">
              <h2 className="text-headline">{t(standingName(level))}</h2>
              <Badge variant="warning">{t(texts.current)}</Badge>
            </div>
            <Rungs
              reached={
                next ? VIP_LADDER.findIndex(({ key }) => key === next.level) - 1 : VIP_LADDER.length - 1
              }
            />
            <div className="border-t pt-3 text-sm">
              <NextStep next={next} />
            </div>
          </>
        )}
      </QueryView>
    </Card>
  );
}
