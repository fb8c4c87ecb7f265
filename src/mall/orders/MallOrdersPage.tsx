import { skipToken, useQuery } from "@tanstack/react-query";
import { PackageOpen, ReceiptText } from "lucide-react";
import { Navigate } from "react-router";
import { useAuth } from "@/core/auth/AuthProvider";
import { unwrap } from "@/core/backend/outcome";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/Badge";
import { ButtonLink } from "@/ui/ButtonLink";
import { Card } from "@/ui/Card";
import { EmptyState } from "@/ui/EmptyState";
import { IconTile } from "@/ui/IconTile";
import { LoadingState } from "@/ui/LoadingState";
import { Page } from "@/ui/Page";
import type { Tone } from "@/ui/tone";
import { mallKey } from "../queries";
import { mallTexts } from "../texts";
import { listMyOrders } from "./api";
import { texts } from "./texts";

const paymentStatusBadgeColours: Partial<Record<string, Tone>> = {
  pending: "warning",
  paid: "info",
  refunded: "neutral",
  failed: "danger",
};

export default function MallOrdersPage() {
  const t = useText("zhOnly");
  const { user, loading } = useAuth();
  const { data: orders = [], isPending } = useQuery({
    queryKey: mallKey("orders", user?.id),
    queryFn: user ? () => unwrap(listMyOrders(user.id)) : skipToken,
  });
  if (!user && !loading) return <Navigate to="/login" replace />;

  return (
    <Page title={t(texts.title)} backTo="/home/mall">
      {isPending && <LoadingState label={t(mallTexts.loading)} />}
      {!isPending && orders.length === 0 && (
        <Card>
          <EmptyState
            icon={PackageOpen}
            title={t(texts.none)}
            action={<ButtonLink to="/home/mall">{t(texts.browse)}</ButtonLink>}
          />
        </Card>
      )}
      <ul className="flex flex-col gap-3">
        {orders.map(({ id, created_at, total_quon, payment_status }) => (
          <li key={id}>
            <Card className="flex items-center gap-3 tabular-nums">
              <IconTile icon={ReceiptText} className="max-[24rem]:hidden" />
              <div className="min-w-0 flex-1">
                <p className="font-medium text-sm">{new Date(created_at).toLocaleString()}</p>
                <p className="mt-1 font-mono text-muted text-xs">#{id.slice(0, 8)}</p>
              </div>
              <div className="flex flex-col items-end gap-1">
                <p className="font-semibold">{total_quon.toFixed(2)} Quon</p>
                <Badge variant={paymentStatusBadgeColours[payment_status] ?? "outline"}>
                  {payment_status}
                </Badge>
              </div>
            </Card>
          </li>
        ))}
      </ul>
    </Page>
  );
}
