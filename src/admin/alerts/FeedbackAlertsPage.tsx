import { useQuery } from "@tanstack/react-query";
import { clsx } from "clsx";
import { RefreshCw, ShieldX, Siren } from "lucide-react";
import { useState } from "react";
import { formatDate } from "@/core/format/dates";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { IconButton } from "@/ui/actions/IconButton";
import { CardButton } from "@/ui/content/Card";
import { GrowingList } from "@/ui/content/GrowingList";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { StateMessage } from "@/ui/frame/StateMessage";
import { shortId } from "../panelKit/display/figures";
import { AlertDetails } from "./AlertDetails";
import { alertsQuery, type FeedbackAlert } from "./api";
import { feedbackStatusLabel, rowStyleOf } from "./triage";

/** The platform owner's own list, and so in Chinese only. */
export default function FeedbackAlertsPage() {
  const query = useQuery(alertsQuery);
  const [openId, setOpenId] = useState<string | null>(null);
  const open = query.data?.find(({ id }) => id === openId);

  if (query.data === null) {
    return (
      <Page title="🔥 反馈警报">
        <StateMessage
          icon={ShieldX}
          tone="danger"
          title="403 · 没权限"
          action={
            <ButtonLink to="/home" variant="link">
              返回首页
            </ButtonLink>
          }
        />
      </Page>
    );
  }
  return (
    <Page
      title="🔥 反馈警报"
      bodyClassName="gap-3"
      actions={
        <IconButton
          label="刷新"
          icon={RefreshCw}
          loading={query.isFetching}
          onClick={() => query.refetch()}
        />
      }
    >
      <p className="text-muted text-sm">仅显示紧急反馈，其他举报和反馈请在数据库中查看</p>
      <QueryView query={query} empty={<EmptyState icon={Siren} title="暂无 P0 警报 ✨" />}>
        {(alerts) => (
          <GrowingList items={alerts} step={12}>
            {(shown) =>
              shown.map((alert) => (
                <AlertRow key={alert.id} alert={alert} onOpen={() => setOpenId(alert.id)} />
              ))
            }
          </GrowingList>
        )}
      </QueryView>
      {open && <AlertDetails alert={open} onClose={() => setOpenId(null)} />}
    </Page>
  );
}

function AlertRow({ alert, onOpen }: { alert: FeedbackAlert; onOpen(): void }) {
  const { severity, created_at, content, alert_status, commit_hash } = alert;
  return (
    <CardButton className={clsx("space-y-1.5 border-l-4", rowStyleOf(severity))} onClick={onOpen}>
      <span className="flex items-baseline justify-between gap-3">
        <strong>{severity ?? "P3"}</strong>
        <span className="text-muted text-xs tabular-nums">{formatDate(created_at, "timestamp")}</span>
      </span>
      <span className="wrap-anywhere line-clamp-2 text-sm">{content}</span>
      <span className="block text-muted text-xs">
        状态：{feedbackStatusLabel(alert_status)} {commit_hash && `· ${shortId(commit_hash)}`}
      </span>
    </CardButton>
  );
}
