import { useQuery } from "@tanstack/react-query";
import { Boxes, type LucideIcon, Plane, Store, Trophy, Utensils, Wrench } from "lucide-react";
import type { Text } from "@/core/language/text";
import { IconTile } from "@/ui/IconTile";
import { Section } from "@/ui/Section";
import { DecisionButtons, RefreshButton } from "../panelKit/buttons";
import { RecordCard } from "../panelKit/layout";
import { QueryList } from "../panelKit/QueryList";
import { words } from "../panelKit/texts";
import { useConsoleAction } from "../panelKit/useConsoleAction";
import { useConsoleDate, useConsoleText } from "../panelKit/useConsoleText";
import { decideModuleRequest, type ModuleRequest, moduleRequestsQuery } from "./api";
import { texts } from "./texts";

const MODULE_TYPE_LABELS: Partial<Record<string, Text & { icon: LucideIcon }>> = {
  food_delivery: { en: "Food Delivery", zh: "外卖业务", icon: Utensils },
  flight: { en: "Flight", zh: "机票业务", icon: Plane },
  mall: { en: "Mall", zh: "商城业务", icon: Store },
  services: { en: "Services", zh: "服务业务", icon: Wrench },
  arena: { en: "Arena", zh: "赛事业务", icon: Trophy },
};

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
  const type = MODULE_TYPE_LABELS[request.module_type];
  const { display_name, zumi_number } = request.user_profiles;

  return (
    <RecordCard
      title={type ? t(type) : request.module_type}
      description={[display_name ?? t(texts.unnamed), zumi_number].filter(Boolean).join(" · ")}
      aside={<IconTile icon={type?.icon ?? Boxes} />}
      actions={
        <>
          <p className="mr-auto text-muted text-xs">{date(request.created_at, "dateTime")}</p>
          <DecisionButtons busy={decide.isPending} onDecide={decide.mutate} />
        </>
      }
    />
  );
}
