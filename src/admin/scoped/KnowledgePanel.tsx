import { BookOpen } from "lucide-react";
import { Alert } from "@/ui/content/Alert";
import { IconTile } from "@/ui/content/IconTile";
import { shortId } from "../panelKit/display/figures";
import { Mono, RecordCard } from "../panelKit/display/layout";
import { useConsoleText } from "../panelKit/useConsoleText";
import type { PanelProps } from "./scope";
import { texts } from "./texts";

const ID_NAMES = { personal: "user_id", enterprise: "enterprise_id" };

export function KnowledgePanel({ scope: { tier, accountId } }: PanelProps) {
  const t = useConsoleText();
  return (
    <RecordCard
      title={t(texts.knowledge[tier])}
      description={<Mono>{`${ID_NAMES[tier]} = ${shortId(accountId)}…`}</Mono>}
      aside={<IconTile icon={BookOpen} tone="success" />}
    >
      <Alert role="note">{t(texts.knowledgeNotice)}</Alert>
    </RecordCard>
  );
}
