/*
 * Shows the prize wheel in a dialog and plays out a spin whose result is settled before the wheel
 * moves. A press runs the deed, its reply sets the prizes and the rotation, and the name of the
 * prize appears after the turn. Today's count is fetched again after a result and after a refusal.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { toast } from "sonner";
import { delay } from "@/core/async/delay";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { useDeed } from "@/core/deeds/useDeed";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Dialog } from "@/ui/overlays/Dialog";
import type { Season } from "../season/season";
import { spinsTodayQuery, wheelSpin } from "./api";
import { spinRefusals, texts } from "./texts";
import { rotationOnto, TURN_MS, Wheel } from "./Wheel";

/**
 * Must match the transition in Wheel, which lasts TURN_MS (4000 ms) and is switched off under
 * reduced motion. There the prize can be shown at once.
 */
function untilWheelRests() {
  const jumps = matchMedia("(prefers-reduced-motion: reduce)").matches;
  return delay(jumps ? 0 : TURN_MS);
}

/** Open while mounted. */
export function LuckySpinWheel({ season, onClose }: { season: Season; onClose(): void }) {
  const t = useText();
  const { accountId } = useAuthReady();
  const askToSignIn = useAskToSignIn();
  const { data: spinsToday, refetch } = useQuery(spinsTodayQuery(accountId));
  // Prizes and rotation change together, because the slice is an index into the list that came
  // with the spin.
  const [wheel, setWheel] = useState({ prizes: season.wheel_prizes, rotation: 0 });
  const [won, setWon] = useState<string>();

  const spin = useDeed(wheelSpin(), {
    refusals: spinRefusals,
    // The rotation builds on the last one, so the wheel always turns forward. Slice 1 of 4 has its
    // middle at 135 degrees: from 0 the wheel goes to 1800 + 135 = 1935. The name waits for the
    // wheel, or it would give the result away.
    async onDone({ slice, prizes }) {
      void refetch();
      setWheel(({ rotation }) => ({ prizes, rotation: rotationOnto(slice, prizes.length, rotation) }));
      await untilWheelRests();
      setWon(prizes[slice]?.name);
    },
    onRefused({ reason }) {
      toast.error(reason);
      void refetch();
    },
  });

  // Signed-out users are asked to sign in before anything changes. The last prize is cleared
  // before the new spin starts.
  function turn() {
    if (!accountId) return askToSignIn(t(texts.logIn));
    setWon(undefined);
    spin.mutate(null);
  }

  const cap = season.wheel_max_spins_per_day ?? 0;
  // A missing or zero cap means no limit. An unloaded count is taken as 0, so the button stays
  // usable and the backend can still refuse.
  const usedUp = cap > 0 && (spinsToday ?? 0) >= cap;
  const idleLabel = usedUp ? texts.noneLeft : texts.spin;

  return (
    // Whoever closed it as it turns would never read what they have won.
    <Dialog open size="sm" dismissible={!spin.isPending} onOpenChange={onClose} title={t(texts.title)}>
      <Wheel {...wheel} />
      <div role="status" className="wrap-anywhere min-h-11 text-center">
        {won !== undefined && (
          <div className="animate-pop-in">
            <p className="text-title">🎉 {won}</p>
            <p className="text-sm text-success">{t(texts.congratulations)}</p>
          </div>
        )}
      </div>
      <p className="text-center text-muted text-sm tabular-nums">
        {t(texts.cost(season.wheel_cost))}
        {cap > 0 && spinsToday !== undefined && t(texts.today(spinsToday, cap))}
      </p>
      <Button block size="lg" disabled={spin.isPending || usedUp || wheel.prizes.length === 0} onClick={turn}>
        {t(spin.isPending ? texts.spinning : idleLabel)}
      </Button>
    </Dialog>
  );
}
