/*
 * Puts the VIP overview together: the principle, a link to the user's own status, the ladder card
 * and the pools. The ladder card and the pools load through separate queries, so either can
 * appear, wait or fail without the other.
 */
import { useQuery } from "@tanstack/react-query";
import { Crown } from "lucide-react";
import { useAuth } from "@/core/auth/AuthProvider";
import { useText } from "@/core/language/useText";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { poolsQuery } from "./api";
import { PoolCard } from "./PoolCard";
import { PrincipleCard } from "./PrincipleCard";
import { RungCard } from "./RungCard";
import { texts } from "./texts";

export default function VipPage() {
  const t = useText();
  // The user may be absent; both queries still run then, with a visitor's standing and with no
  // pool marked as current.
  const { user } = useAuth();
  // The id is part of the query key, so signing in or out fetches the pools anew.
  const pools = useQuery(poolsQuery(user?.id));

  return (
    <Page title={t(texts.title)} backFallback="/home/profile">
      <PrincipleCard title={t(texts.principle)} linkRule="zhOnly">
        {t(texts.principleDetail)}
      </PrincipleCard>
      <ListGroup>
        <ListRow
          to="/home/profile/vip-status"
          icon={Crown}
          tone="warning"
          title={t(texts.myStatus)}
          description={t(texts.myStatusDetail)}
        />
      </ListGroup>
      <RungCard userId={user?.id} />
      <QueryView query={pools}>
        {(rows) => (
          <div className="grid gap-4 md:grid-cols-2">
            {rows.map((pool) => (
              <PoolCard key={pool.id} pool={pool} />
            ))}
          </div>
        )}
      </QueryView>
      <p className="text-center text-subtle text-xs">{t(texts.footer)}</p>
    </Page>
  );
}
