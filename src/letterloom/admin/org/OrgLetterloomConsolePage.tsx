/*
 * Shows the console of the user's organisation, in which each tab is still a preview. The account
 * id from the session selects the organisation query, and its result drives the subtitle, the back
 * link and what `QueryView` draws. A visitor without an account is sent to sign in instead. The
 * tabs themselves use nothing from the organisation.
 */
import { useQuery } from "@tanstack/react-query";
import { Building2 } from "lucide-react";
import { useAuthReady } from "@/core/auth/session";
import { ToSignIn } from "@/core/auth/ToSignIn";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/actions/Tabs";
import { Alert } from "@/ui/content/Alert";
import { Badge } from "@/ui/content/Badge";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { organizationQuery } from "./api";
import { OrgMailboxPreview, OrgPlanPreview, OrgRoutingPreview, OrgStatsPreview } from "./previews";
import { mailboxTexts, planTexts, routingTexts, statsTexts, textRule, texts } from "./texts";

/**
 * Built once, when the module loads. That works in either language because the labels stay
 * untranslated pairs until the page calls `t`, and each preview calls `useText` itself when it
 * renders. The value "mailbox" must stay in step with the `defaultValue` of `Tabs`.
 */
const TABS = [
  { value: "mailbox", label: mailboxTexts.tab, preview: <OrgMailboxPreview /> },
  { value: "distribute", label: routingTexts.tab, preview: <OrgRoutingPreview /> },
  { value: "stats", label: statsTexts.tab, preview: <OrgStatsPreview /> },
  { value: "plan", label: planTexts.tab, preview: <OrgPlanPreview /> },
];

export default function OrgLetterloomConsolePage() {
  const t = useText(textRule);
  const { accountId, isReady } = useAuthReady();
  const query = useQuery(organizationQuery(accountId));
  // Undefined until there is a result, and null when the user has no organisation; the subtitle
  // depends on that difference.
  const organization = query.data;
  // A null account means "signed out" only once the session is ready. The return stands after all
  // the hooks, since React needs the same hooks in each render; with a null account the query is
  // skipped anyway.
  if (isReady && !accountId) return <ToSignIn />;

  return (
    <Page
      title={`📧 ${t(texts.title)}`}
      subtitle={organization === null ? t(texts.noOrganization) : organization?.org_name}
      alwaysBackTo={organization ? `/home/admin/org/${organization.id}` : "/home/profile"}
      actions={<Badge variant="warning">{t(texts.soon)}</Badge>}
    >
      <QueryView
        query={query}
        empty={
          <EmptyState
            icon={Building2}
            title={t(texts.notLinked)}
            description={t(texts.membersOnly)}
            action={<ButtonLink to="/home/profile/org-upgrade">{t(texts.register)}</ButtonLink>}
          />
        }
      >
        {() => (
          <Tabs defaultValue="mailbox">
            <Alert variant="warning">{t(texts.notice)}</Alert>
            <TabsList className="*:flex-1 *:px-0">
              {TABS.map(({ value, label }) => (
                <TabsTrigger key={value} value={value}>
                  {t(label)}
                </TabsTrigger>
              ))}
            </TabsList>
            {TABS.map(({ value, preview }) => (
              <TabsContent key={value} value={value}>
                {preview}
              </TabsContent>
            ))}
          </Tabs>
        )}
      </QueryView>
    </Page>
  );
}
