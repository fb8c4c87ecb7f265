import { useQuery } from "@tanstack/react-query";
import { BookOpen } from "lucide-react";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { ListGroup } from "@/ui/content/ListRow";
import { EmptyState } from "@/ui/frame/EmptyState";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { knowledgeQuery } from "./api";
import { KnowledgeImport } from "./KnowledgeImport";
import { textRule, texts } from "./texts";

export function ActivityKnowledgeTab({ sessionId }: { sessionId: string }) {
  const t = useText(textRule);
  const formatDate = useFormatDate(textRule);
  const query = useQuery(knowledgeQuery(sessionId));
  return (
    <>
      <KnowledgeImport sessionId={sessionId} />
      <QueryView query={query} empty={<EmptyState icon={BookOpen} title={t(texts.none)} />}>
        {(items) =>
          [...new Set(items.map(({ label }) => label))].map((label) => {
            const group = items.filter((item) => item.label === label);
            return (
              <Section key={label} title={`${label || t(texts.ungrouped)} · ${group.length}`}>
                <ListGroup>
                  {group.map(({ id, content_text, source, created_at }) => (
                    <div key={id} className="px-4 py-3">
                      <p className="wrap-anywhere line-clamp-3 text-sm">{content_text}</p>
                      <p className="mt-1.5 text-muted text-xs">
                        {source} · {formatDate(created_at, "mediumDateTime")}
                      </p>
                    </div>
                  ))}
                </ListGroup>
              </Section>
            );
          })
        }
      </QueryView>
    </>
  );
}
