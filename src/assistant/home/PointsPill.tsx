import { useQuery } from "@tanstack/react-query";
import { ChevronRight } from "lucide-react";
import { lazy, useState } from "react";
import { useAuth } from "@/core/auth/AuthProvider";
import { useText } from "@/core/language/useText";
import { OnDemand } from "@/core/shell/OnDemand";
import { pointsQuery } from "./api";
import { texts } from "./texts";

const InviteSheet = lazy(async () => ({ default: (await import("./InviteSheet")).InviteSheet }));

/** The first use of the locale's number format would hold up the first screen, and a visitor has no points. */
const formatPoints = (count: number) => (count === 0 ? "0" : count.toLocaleString());

/** The user's points, and the way to earn more. */
export function PointsPill() {
  const t = useText();
  const { user, profile } = useAuth();
  /** Null until the sheet is first wanted. From then on it stays, so that it can slide away. */
  const [inviting, setInviting] = useState<boolean | null>(null);
  const { data: points } = useQuery(pointsQuery(user?.id));
  const isUnknown = user && points === undefined;
  const figure = (count = 0) => (isUnknown ? "—" : formatPoints(count));

  return (
    <>
      <button
        type="button"
        onClick={() => setInviting(true)}
        className="flex min-h-11 flex-wrap items-center justify-center gap-x-2.5 gap-y-0.5 rounded-sheet border bg-surface py-2 pr-2.5 pl-4 text-muted text-xs shadow-card transition hover:border-accent/50 active:scale-99"
      >
        <span>
          {t(texts.active)}{" "}
          <b className="text-sm text-success tabular-nums">{figure(points?.activated_points)}</b>
        </span>
        <span>
          {t(texts.pending)}{" "}
          <b className="text-sm text-warning tabular-nums">{figure(points?.pending_points)}</b> pts
        </span>
        <span aria-hidden className="h-3.5 w-px bg-line-strong max-[22rem]:hidden" />
        <span className="flex items-center font-semibold text-accent">
          {t(texts.inviteForMore)}
          <ChevronRight aria-hidden className="size-4" />
        </span>
      </button>
      <OnDemand onFail={() => setInviting(null)}>
        {inviting !== null && (
          <InviteSheet open={inviting} onOpenChange={setInviting} code={profile?.zumi_number ?? ""} />
        )}
      </OnDemand>
    </>
  );
}
