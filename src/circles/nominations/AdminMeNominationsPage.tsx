/*
 * Shows the signed-in user's VIP nominations in two tabs, those sent and those received. One query
 * fetches both lists, and each tab picks its own list out of the shared result by its side. Each
 * row is drawn by a NominationCard, which is told the side so that it can name the other party.
 */
import { useQuery } from "@tanstack/react-query";
import { Inbox, Send } from "lucide-react";
import { useAuth } from "@/core/auth/AuthProvider";
import { EmptyPast } from "@/core/auth/HiddenPast";
import { useText } from "@/core/language/useText";
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/actions/Tabs";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { nominationsQuery } from "./api";
import { NominationCard } from "./NominationCard";
import { textRule, texts } from "./texts";

/**
 * The side is at once the tab's value, the key of its label in `texts` and the key of its list in
 * the query result, so the three must stay in step. A null hint leaves the empty state without a
 * description.
 */
const TABS = [
  { side: "sent", icon: Send, none: texts.noneSent, hint: texts.reachV },
  { side: "received", icon: Inbox, none: texts.noneReceived, hint: null },
] as const;

export default function AdminMeNominationsPage() {
  const t = useText(textRule);
  const { user } = useAuth();
  // Without a user id the query is skipped and holds no data, so the tab labels show no count
  // until the lists have arrived.
  const nominations = useQuery(nominationsQuery(user?.id));

  return (
    <Page title={t(texts.title)} backFallback="/home/profile">
      <Tabs defaultValue="sent">
        <TabsList>
          {TABS.map(({ side, icon: Icon }) => (
            <TabsTrigger key={side} value={side}>
              <Icon aria-hidden />
              {t(texts[side])}
              {nominations.data && ` (${nominations.data[side].length})`}
            </TabsTrigger>
          ))}
        </TabsList>
        {TABS.map(({ side, icon, none, hint }) => (
          <TabsContent key={side} value={side}>
            <QueryView
              query={nominations}
              isEmpty={(lists) => lists[side].length === 0}
              empty={<EmptyPast icon={icon} title={t(none)} description={hint && t(hint)} />}
            >
              {(lists) =>
                lists[side].map((row) => <NominationCard key={row.id} nomination={row} side={side} />)
              }
            </QueryView>
          </TabsContent>
        ))}
      </Tabs>
    </Page>
  );
}
