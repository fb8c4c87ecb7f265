import { useMutation } from "@tanstack/react-query";
import { RefreshCw } from "lucide-react";
import { toast } from "sonner";
import { currentUserId } from "@/core/auth/session";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { queueGiftVideo } from "./api";
import { expressRequest } from "./expressIntents";

interface RetryCardBubbleProps {
  payload: unknown;
  conversationId?: string | null;
}

/** A gift video that failed, with a button that queues it again. */
export function RetryCardBubble({ payload, conversationId }: RetryCardBubbleProps) {
  const retry = useMutation({
    async mutationFn() {
      const userId = await currentUserId();
      const request = expressRequest.safeParse(payload).data;
      if (!userId || !conversationId || !request) throw new Error("missing context");
      await unwrap(queueGiftVideo({ ...request, userId, conversationId }));
    },
    onSuccess: () => toast.success("好的，我再试一次"),
    onError: (error) => toast.error("重试失败", { description: explainFailure(error) }),
  });

  return (
    <Card lang="zh" padding="sm" className="flex flex-col items-start gap-2.5">
      <p>这次没成。要不我再试一次？</p>
      <Button
        size="sm"
        variant="soft"
        icon={RefreshCw}
        loading={retry.isPending}
        disabled={retry.isSuccess}
        onClick={() => retry.mutate()}
      >
        {retry.isSuccess ? "已重新启动" : "开始重试"}
      </Button>
    </Card>
  );
}
