/*
 * Puts the three compliance views side by side as sub-tabs: the keywords, the pool of replies and
 * the log of hits. The keywords tab is the one that edits; the other two are read-only lists drawn
 * here. Each view runs its own query and shares no state with the others.
 */
import { useQuery } from "@tanstack/react-query";
import { Badge } from "@/ui/content/Badge";
import { ListRow } from "@/ui/content/ListRow";
import { MetaLine } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { SubTabs } from "../panelKit/display/SubTabs";
import { useConsoleDate, useConsoleText } from "../panelKit/useConsoleText";
import { hitsQuery, repliesQuery } from "./api";
import { ComplianceKeywordsTab } from "./ComplianceKeywordsTab";
import { COMPLIANCE_TABS, texts } from "./texts";

/**
 * The keys of panels pair with those of COMPLIANCE_TABS, so a new view needs an entry in both.
 * Building these elements reads nothing yet: a view's query starts when SubTabs mounts it.
 */
export default function CompliancePanel() {
  return (
    <SubTabs
      labels={COMPLIANCE_TABS}
      panels={{
        keywords: <ComplianceKeywordsTab />,
        replies: <ComplianceRepliesTab />,
        log: <ComplianceLogTab />,
      }}
    />
  );
}

/**
 * Shows the replies in the order of the query, by category and then language, so variants for the
 * same case stand together.
 */
function ComplianceRepliesTab() {
  const t = useConsoleText();
  const replies = useQuery(repliesQuery);
  return (
    <>
      <MetaLine>{t(texts.repliesNote)}</MetaLine>
      <QueryList query={replies} empty={texts.none}>
        {(reply) => (
          <ListRow
            key={reply.id}
            description={reply.response_text}
            title={
              <MetaLine>
                <Badge variant="accent">{reply.category}</Badge>
                <Badge variant="outline">{reply.language}</Badge>
                {reply.include_hotline && <Badge variant="warning">{t(texts.hotline)}</Badge>}
              </MetaLine>
            }
          />
        )}
      </QueryList>
    </>
  );
}

/**
 * Newest hits come first. The region badge is left out when a hit has no region.
 */
function ComplianceLogTab() {
  const t = useConsoleText();
  const date = useConsoleDate();
  const hits = useQuery(hitsQuery);
  return (
    <>
      <MetaLine>{t(texts.logNote)}</MetaLine>
      <QueryList query={hits} empty={texts.none}>
        {(hit) => (
          <ListRow
            key={hit.id}
            title={date(hit.created_at, "timestamp")}
            value={hit.region && <Badge variant="outline">{hit.region}</Badge>}
            description={
              <MetaLine>
                <Badge variant="accent">{hit.category}</Badge>
                <Badge variant="secondary">{hit.entry_point}</Badge>
                {hit.direction} · {hit.action_taken}
              </MetaLine>
            }
          />
        )}
      </QueryList>
    </>
  );
}
