/*
 * Gives the developer a button that stores a made-up mail and shows, in a toast, the action and
 * reason decided for it. The parent is told only after success, so that it can reload its lists.
 */
import { useMutation } from "@tanstack/react-query";
import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { reportFailure } from "../reportFailure";
import { simulateInboundEmail } from "./api";
import { texts } from "./texts";

export function SimulateButton({ userId, onSimulated }: { userId: string; onSimulated: () => void }) {
  const t = useText();
  const simulation = useMutation({
    // The summary is stored in the language current at the click and does not follow a later
    // switch.
    mutationFn: () => simulateInboundEmail(userId, t(texts.sampleSummary)),
    onSuccess({ action, reason }) {
      toast.success(`${t(texts.simulated)}: ${action} / ${reason}`);
      onSimulated();
    },
    onError: reportFailure,
  });
  return (
    <Button
      variant="outline"
      size="sm"
      title="Dev only — simulate email inbound"
      disabled={simulation.isPending}
      onClick={() => simulation.mutate()}
    >
      🧪 {t(texts.simulate)}
    </Button>
  );
}
