import { useMutation, useQuery } from "@tanstack/react-query";
import { Check, Megaphone, MessageCircleQuestion } from "lucide-react";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { reloadQueries } from "@/core/backend/queryClient";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { useSeen } from "@/ui/actions/useSeen";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { EmptyState } from "@/ui/frame/EmptyState";
import { QueryView } from "@/ui/frame/QueryView";
import { clustersQuery, promoteCluster } from "./api";
import { textRule, texts } from "./texts";

export function QuestionClusters({ sessionId }: { sessionId: string }) {
  const t = useText(textRule);
  const query = useQuery(clustersQuery(sessionId));
  // Each question may move another one under the finger, and what is shared cannot be taken back.
  const isOrderSeen = useSeen(query.data?.map(({ id }) => id).join() ?? "");
  const promote = useMutation({
    mutationFn: promoteCluster,
    onSuccess() {
      toast.success(t(texts.promoted));
      return reloadQueries(clustersQuery(sessionId).queryKey);
    },
    onError: (error) => toast.error(t(texts.promoteFailed), { description: explainFailure(error) }),
  });

  return (
    <QueryView query={query} empty={<EmptyState icon={MessageCircleQuestion} title={t(texts.none)} />}>
      {(clusters) =>
        clusters.map(({ id, representative_question, people, is_public }) => (
          <Card key={id} className="flex flex-col gap-3">
            <div className="flex items-start gap-3">
              <div className="min-w-0 flex-1">
                <p dir="auto" className="wrap-anywhere">
                  {representative_question}
                </p>
                {people > 1 && <p className="mt-0.5 text-muted text-xs">{t(texts.peopleAsked(people))}</p>}
              </div>
              <Badge variant="accent">× {people}</Badge>
            </div>
            {is_public ? (
              <Badge variant="success" icon={Check}>
                {t(texts.promoted)}
              </Badge>
            ) : (
              <Button
                variant="soft"
                size="sm"
                icon={Megaphone}
                className={isOrderSeen ? undefined : "pointer-events-none"}
                loading={promote.isPending && promote.variables === id}
                onClick={() => promote.mutate(id)}
              >
                {t(texts.promote)}
              </Button>
            )}
          </Card>
        ))
      }
    </QueryView>
  );
}
