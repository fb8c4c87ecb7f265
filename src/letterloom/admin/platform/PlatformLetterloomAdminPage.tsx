/*
 * Shows the platform's administration of the mail assistant to those whose admin scopes cover "*".
 * The scopes hook gives the answer, which goes to `QueryView` in the form of a query, so waiting,
 * failure, refusal and access share one path. Behind it, the pricing tab holds the real editor,
 * and the planned tabs show placeholders.
 */
import { ShieldX } from "lucide-react";
import { covers } from "@/core/admin/api";
import { usePlatformAdminScopes } from "@/core/admin/usePlatformAdminScopes";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/actions/Tabs";
import { Badge } from "@/ui/content/Badge";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { StateMessage } from "@/ui/frame/StateMessage";
import { LetterloomPricingEditor } from "./LetterloomPricingEditor";
import { PlannedPanel } from "./PlannedPanel";
import { PLANNED_TABS } from "./plannedTabs";
import { textRule, texts } from "./texts";

export default function PlatformLetterloomAdminPage() {
  const t = useText(textRule);
  // While the scopes are loading or have failed to load, the answer below stays undefined. It must
  // not become false, because false means that the user was checked and refused.
  const { scopes, loading, failed, retry } = usePlatformAdminScopes();
  // The mail assistant's settings belong to no module.
  const isAdmin = loading || failed ? undefined : covers(scopes, "*");

  // `QueryView` gets a hand-made query: the answer as its data, the hook's failure flag, and
  // `retry` as the way to ask again. `isEmpty` turns a false answer into the "denied" message.
  // Pricing is put in front of the planned tabs, so none of them may use the value "pricing",
  // which is also the tab that opens first.
  return (
    <Page
      title={`📧 ${t(texts.title)}`}
      subtitle={isAdmin && <Badge variant="danger">Zumi Platform Admin</Badge>}
      bodyClassName="pt-1"
    >
      <QueryView
        query={{ data: isAdmin, isError: failed, refetch: retry }}
        isEmpty={(granted) => !granted}
        empty={
          <StateMessage
            icon={ShieldX}
            tone="danger"
            title={t(texts.denied)}
            description={t(texts.adminsOnly)}
            action={<ButtonLink to="/home">{t(texts.backHome)}</ButtonLink>}
          />
        }
      >
        {() => (
          <Tabs defaultValue="pricing">
            <TabsList className="flex-wrap *:basis-1/4 *:px-0 *:text-sm">
              {[{ value: "pricing", label: texts.pricing }, ...PLANNED_TABS].map(({ value, label }) => (
                <TabsTrigger key={value} value={value}>
                  {t(label)}
                </TabsTrigger>
              ))}
            </TabsList>
            <TabsContent value="pricing">
              <LetterloomPricingEditor />
            </TabsContent>
            {PLANNED_TABS.map((tab) => (
              <TabsContent key={tab.value} value={tab.value}>
                <PlannedPanel {...tab} />
              </TabsContent>
            ))}
          </Tabs>
        )}
      </QueryView>
    </Page>
  );
}
