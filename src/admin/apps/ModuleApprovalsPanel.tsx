import { useQuery } from "@tanstack/react-query";
import { Boxes } from "lucide-react";
import { IconTile } from "@/ui/content/IconTile";
import { Section } from "@/ui/frame/Section";
import { BUSINESS_MODULE_OPTIONS } from "../enterprise/modules";
import { DecisionButtons, RefreshButton } from "../panelKit/controls/buttons";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { MetaLine, RecordCard } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { words } from "../panelKit/texts";
import { useConsoleDate, useConsoleText } from "../panelKit/useConsoleText";
import { decideModuleRequest, type ModuleRequest, moduleRequestsQuery } from "./api";
import { texts } from "./texts";

export default function ModuleApprovalsPanel() {
  const t = useConsoleText();
  const requests = useQuery(moduleRequestsQuery);
  return (
    <Section title={t(texts.approvalsTitle)} action={<RefreshButton query={requests} />}>
      <QueryList cards query={requests} empty={texts.noRequests}>
        {(request) => <RequestCard key={request.id} request={request} />}
      </QueryList>
    </Section>
  );
}

function RequestCard({ request }: { request: ModuleRequest }) {
  const t = useConsoleText();
  const date = useConsoleDate();
  const decide = useConsoleAction({
    run: (approved: boolean) => decideModuleRequest(request.id, approved),
    done: (_rows, approved) => (approved ? texts.approved : words.rejected),
    failed: texts.actionFailed,
  });
  const type = BUSINESS_MODULE_OPTIONS.find(({ key }) => key === request.module_type);
  const { display_name, zumi_number } = request.user_profiles;

  return (
    <RecordCard
      title={type ? t(type.name) : request.module_type}
      description={[display_name ?? t(texts.unnamed), zumi_number].filter(Boolean).join(" · ")}
      aside={<IconTile icon={type?.icon ?? Boxes} />}
      actions={<DecisionButtons busy={decide.isPending} onDecide={decide.mutate} />}
    >
      <MetaLine>{date(request.created_at, "timestamp")}</MetaLine>
    </RecordCard>
  );
}
