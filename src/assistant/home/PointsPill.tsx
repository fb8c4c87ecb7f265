import { skipToken, useQuery } from "@tanstack/react-query";
import { ChevronRight } from "lucide-react";
import { useState } from "react";
import { useAuth } from "@/core/auth/AuthProvider";
import { unwrap } from "@/core/backend/outcome";
import { useText } from "@/core/language/useText";
import { readPoints } from "./api";
import { InviteSheet } from "./InviteSheet";
import { texts } from "./texts";

/** The user's points, and the way to earn more. */
export function PointsPill() {
  const t = useText("zhOnly");
  const { user, profile } = useAuth();
  const [inviting, setInviting] = useState(false);
  const { data: points } = useQuery({
    queryKey: ["home-points", user?.id],
    queryFn: user ? () => unwrap(readPoints(user.id)) : skipToken,
  });

  return (
    <>
      <button
        type="button"
        onClick={() => setInviting(true)}
        className="flex min-h-11 flex-wrap items-center justify-center gap-x-2.5 gap-y-0.5 rounded-sheet border bg-surface py-2 pr-2.5 pl-4 text-muted text-xs shadow-card transition hover:border-accent/50 active:scale-99"
      >
        <span>
          {t(texts.active)}{" "}
          <b className="text-sm text-success tabular-nums">
            {(points?.activated_points ?? 0).toLocaleString()}
          </b>
        </span>
        <span>
          {t(texts.pending)}{" "}
          <b className="text-sm text-warning tabular-nums">{(points?.frozen_points ?? 0).toLocaleString()}</b>{" "}
          pts
        </span>
        <span aria-hidden className="h-3.5 w-px bg-line-strong" />
        <span className="flex items-center font-semibold text-accent">
          {t(texts.inviteForMore)}
          <ChevronRight aria-hidden className="size-4" />
        </span>
      </button>
      <InviteSheet open={inviting} onOpenChange={setInviting} code={profile?.zumi_number ?? ""} />
    </>
  );
}
