import { useMutation } from "@tanstack/react-query";
import { RefreshCw } from "lucide-react";
import { toast } from "sonner";
import { currentUserId } from "@/core/auth/session";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { queueGiftVideo } from "./api";
import { expressRequest } from "./expressIntents";
import { texts } from "./texts";

interface RetryCardBubbleProps {
  payload: unknown;
  conversationId?: string | null;
}

/** A gift video that failed, with a button that queues it again. */
export function RetryCardBubble({ payload, conversationId }: RetryCardBubbleProps) {
  const t = useText();
  const retry = useMutation({
    async mutationFn() {
      const userId = await currentUserId();
      const request = expressRequest.safeParse(payload).data;
      if (!userId || !conversationId || !request) throw new Error("missing context");
      await unwrap(queueGiftVideo({ ...request, userId, conversationId }));
    },
    onSuccess: () => toast.success(t(texts.tryingAgain)),
    onError: (error) => toast.error(t(texts.retryFailed), { description: explainFailure(error) }),
  });

  return (
    <Card padding="sm" className="flex flex-col items-start gap-2.5">
      <p>{t(texts.failed)}</p>
      <Button
        size="sm"
        variant="soft"
        icon={RefreshCw}
        loading={retry.isPending}
        disabled={retry.isSuccess}
        onClick={() => retry.mutate()}
      >
        {t(retry.isSuccess ? texts.retried : texts.retry)}
      </Button>
    </Card>
  );
}
