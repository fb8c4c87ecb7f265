import { useText } from "@/core/language/useText";
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/actions/Tabs";
import { Badge } from "@/ui/content/Badge";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { MailboxTab } from "../mailbox/MailboxTab";
import { LETTERLOOM_HOME } from "../paths";
import { ContactsTab } from "./contacts/ContactsTab";
import { DelegateTab } from "./delegate/DelegateTab";
import { HealthTab } from "./health/HealthTab";
import { PlanTab } from "./plan/PlanTab";
import { tierBadge } from "./plan/tiers";
import { useLetterloomPlan } from "./plan/useLetterloomPlan";
import { PrivacyTab } from "./privacy/PrivacyTab";
import { settingsTexts, TAB_LABELS } from "./texts";
import { TrafficTab } from "./traffic/TrafficTab";

export default function LetterloomSettingsPage() {
  const t = useText();
  const { userId, plan } = useLetterloomPlan();
  return (
    <Page
      title={t(settingsTexts.title)}
      backFallback={LETTERLOOM_HOME}
      bodyClassName="pt-1"
      actions={plan.data && <Badge variant="accent">{tierBadge(plan.data.tier)}</Badge>}
    >
      <QueryView query={plan}>
        {({ tier, walletAvailableUsd }) => (
          <Tabs defaultValue="mailbox">
            <TabsList className="max-md:-mx-4">
              {Object.entries(TAB_LABELS).map(([value, label]) => (
                <TabsTrigger key={value} value={value} className="md:px-2.5">
                  {t(label)}
                </TabsTrigger>
              ))}
            </TabsList>
            <TabsContent value="mailbox">
              <MailboxTab userId={userId} />
            </TabsContent>
            <TabsContent value="traffic">
              <TrafficTab userId={userId} />
            </TabsContent>
            <TabsContent value="contacts">
              <ContactsTab userId={userId} />
            </TabsContent>
            <TabsContent value="delegate">
              <DelegateTab userId={userId} walletAvailableUsd={walletAvailableUsd} />
            </TabsContent>
            <TabsContent value="plan">
              <PlanTab tier={tier} />
            </TabsContent>
            <TabsContent value="health">
              <HealthTab userId={userId} />
            </TabsContent>
            <TabsContent value="prefs">
              <PrivacyTab />
            </TabsContent>
          </Tabs>
        )}
      </QueryView>
    </Page>
  );
}
