/*
 * Lists the signed-in user's mall orders, with a sign-in prompt for visitors and an invitation to
 * browse when there are none. `QueryView` stands between the query and the rows, so the row code
 * deals only with loaded data. Each row shows a title or a date, a short order number, the total
 * and the payment status.
 */
import { useQuery } from "@tanstack/react-query";
import { PackageOpen, ReceiptText } from "lucide-react";
import { useAuth } from "@/core/auth/AuthProvider";
import { EmptyPast } from "@/core/auth/HiddenPast";
import { ToSignIn } from "@/core/auth/ToSignIn";
import { formatDate } from "@/core/format/dates";
import { formatQuon } from "@/core/format/quon";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import type { Tone } from "@/ui/tone";
import { ordersQuery } from "./api";
import { texts } from "./texts";

/**
 * Partial on purpose: a status without an entry gives undefined, and the badge falls back to
 * "outline".
 */
const paymentStatusBadgeColours: Partial<Record<string, Tone>> = {
  pending: "warning",
  paid: "info",
  refunded: "neutral",
  failed: "danger",
};

/**
 * An order with a title shows it as the heading, with "date · #1a2b3c4d" below. Without one the
 * date moves up to the heading and only "#1a2b3c4d" remains below, so the date is not shown twice.
 * The number is the first eight characters of the id.
 */
export default function MallOrdersPage() {
  const t = useText();
  const { user, loading } = useAuth();
  // Has to run before the early return below, since hooks must be called in the same order on
  // every render. The user id may therefore still be undefined here.
  const orders = useQuery(ordersQuery(user?.id));
  // Waits for `loading` to end; otherwise a signed-in user would see the sign-in prompt flash
  // while the session is being restored.
  if (!user && !loading) return <ToSignIn />;

  return (
    <Page title={t(texts.title)} alwaysBackTo="/home/mall">
      <QueryView
        query={orders}
        empty={
          <Card>
            <EmptyPast
              icon={PackageOpen}
              title={t(texts.none)}
              action={<ButtonLink to="/home/mall">{t(texts.browse)}</ButtonLink>}
            />
          </Card>
        }
      >
        {(rows) => (
          <ul className="flex flex-col gap-3">
            {rows.map(({ id, title, item, created_at, total_quon, payment_status }) => (
              <li key={id}>
                <ListGroup>
                  <ListRow
                    icon={ReceiptText}
                    // Only a paid order keeps its work within reach.
                    to={title && item ? `/home/mall/${item.product_id}` : undefined}
                    title={title ?? formatDate(created_at, "dateTime")}
                    description={[title && formatDate(created_at, "dateTime"), `#${id.slice(0, 8)}`]
                      .filter(Boolean)
                      .join(" · ")}
                    value={
                      <span className="flex flex-col items-end gap-1">
                        <span className="font-semibold text-body text-fg">{formatQuon(total_quon)} Quon</span>
                        <Badge variant={paymentStatusBadgeColours[payment_status] ?? "outline"}>
                          {payment_status}
                        </Badge>
                      </span>
                    }
                  />
                </ListGroup>
              </li>
            ))}
          </ul>
        )}
      </QueryView>
    </Page>
  );
}
