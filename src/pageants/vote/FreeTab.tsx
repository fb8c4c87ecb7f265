/*
 * Shows the allowance of free votes and casts one at a time through the ballot it is given.
 */
import { Gift } from "lucide-react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { StateMessage } from "@/ui/frame/StateMessage";
import type { Cast } from "./api";
import { freeTexts as texts } from "./texts";
import type { Ballot } from "./useCast";

/**
 * The same for each press, and independent of the test setting: it costs nothing, so test_mode
 * stays false even while the other modes are being tested.
 */
const FREE_CAST: Cast = { vote_type: "free", vote_count: 1, paid_quon: 0, test_mode: false };

export function FreeTab({ ballot: { settings, send, isPending } }: { ballot: Ballot }) {
  const t = useText();
  return (
    <>
      <StateMessage icon={Gift} title={t(texts.allowance(settings.freeLimit))} className="py-4" />
      <Button block size="lg" loading={isPending} onClick={() => send(FREE_CAST, texts.done)}>
        {t(texts.cast)}
      </Button>
    </>
  );
}
