import { useQuery } from "@tanstack/react-query";
import { PackageOpen, ReceiptText } from "lucide-react";
import { useAuth } from "@/core/auth/AuthProvider";
import { ToSignIn } from "@/core/auth/ToSignIn";
import { formatDate } from "@/core/format/dates";
import { formatQuon } from "@/core/format/quon";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import type { Tone } from "@/ui/tone";
import { ordersQuery } from "./api";
import { texts } from "./texts";

const paymentStatusBadgeColours: Partial<Record<string, Tone>> = {
  pending: "warning",
  paid: "info",
  refunded: "neutral",
  failed: "danger",
};

export default function MallOrdersPage() {
  const t = useText();
  const { user, loading } = useAuth();
  const orders = useQuery(ordersQuery(user?.id));
  if (!user && !loading) return <ToSignIn />;

  return (
    <Page title={t(texts.title)} alwaysBackTo="/home/mall">
      <QueryView
        query={orders}
        empty={
          <Card>
            <EmptyState
              icon={PackageOpen}
              title={t(texts.none)}
              action={<ButtonLink to="/home/mall">{t(texts.browse)}</ButtonLink>}
            />
          </Card>
        }
      >
        {(rows) => (
          <ul className="flex flex-col gap-3">
            {rows.map(({ id, created_at, total_quon, payment_status }) => (
              <li key={id}>
                <Card className="flex items-center gap-3 tabular-nums">
                  <IconTile icon={ReceiptText} className="max-[24rem]:hidden" />
                  <div className="min-w-0 flex-1">
                    <p className="font-medium text-sm">{formatDate(created_at, "dateTime")}</p>
                    <p className="mt-1 font-mono text-muted text-xs">#{id.slice(0, 8)}</p>
                  </div>
                  <div className="flex flex-col items-end gap-1">
                    <p className="font-semibold">{formatQuon(total_quon)} Quon</p>
                    <Badge variant={paymentStatusBadgeColours[payment_status] ?? "outline"}>
                      {payment_status}
                    </Badge>
                  </div>
                </Card>
              </li>
            ))}
          </ul>
        )}
      </QueryView>
    </Page>
  );
}
