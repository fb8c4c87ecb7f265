/*
 * Ends a session that is still a plan, after asking for confirmation. A click opens the dialog, a
 * yes starts the mutation, and the button shows a loading state while the request is pending.
 */
import { CalendarX } from "lucide-react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { confirm } from "@/ui/overlays/confirm";
import { endSession } from "../room/api";
import { texts as roomTexts } from "../room/texts";
import { refreshSession } from "../room/useActivitySession";
import { textRule, texts } from "./texts";

/** For a plan with the wrong time or title. It cannot be changed, since invitations have been passed on. */
export function CallOffButton({ sessionId }: { sessionId: string }) {
  const t = useText(textRule);
  const callOff = useExclusiveMutation({
    mutationFn: () => endSession({ session_id: sessionId, is_plan: true }),
    // The plan may begin while the dialog is open. A failure with the code `already_begun` then
    // gets this page's own sentence.
    onError: (error) => toast.error(explainFailure(error, { already_begun: texts.hasBegun })),
    // Runs after a failure too, so a plan that has begun meanwhile is also refreshed.
    onSettled: () => refreshSession(sessionId),
  });

  async function ask() {
    const confirmed = await confirm({
      title: t(texts.callOffQuestion),
      description: t(texts.nobodyIsTold),
      cancelLabel: t(roomTexts.keepPlan),
      confirmLabel: t(texts.callOff),
      danger: true,
    });
    // Cancelling the dialog ends here and sends nothing.
    if (confirmed) callOff.mutate();
  }

  return (
    <Button variant="ghost" icon={CalendarX} loading={callOff.isPending} onClick={ask}>
      {t(texts.callOff)}
    </Button>
  );
}
