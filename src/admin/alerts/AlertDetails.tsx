import { useMutation } from "@tanstack/react-query";
import { useState } from "react";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { reloadQueries } from "@/core/backend/queryClient";
import { formatDate } from "@/core/format/dates";
import { webAddress } from "@/platform/text/webAddress";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { Card } from "@/ui/content/Card";
import { Input } from "@/ui/forms/Input";
import { Section } from "@/ui/frame/Section";
import { ConfirmDialog } from "@/ui/overlays/ConfirmDialog";
import { Sheet } from "@/ui/overlays/Sheet";
import { shortId } from "../panelKit/display/figures";
import { Mono } from "../panelKit/display/layout";
import { alertsQuery, type FeedbackAlert, setAlertStatus } from "./api";
import { ALERT_STATUSES, type AlertStatus, feedbackStatusLabel } from "./triage";

const HASH_PROMPT = "输入 commit hash（必填）：";
const HASH_MISSING = "commit hash 不能为空";

export function AlertDetails({ alert, onClose }: { alert: FeedbackAlert; onClose(): void }) {
  const ticket = webAddress(alert.notion_url ?? "");
  return (
    <Sheet
      open
      title={alert.severity ?? "P3"}
      description={formatDate(alert.created_at, "timestamp")}
      className="w-[min(94vw,32rem)]"
      onOpenChange={onClose}
    >
      <Section title="用户原文">
        <Card variant="inset" padding="sm" className="wrap-anywhere whitespace-pre-wrap text-sm">
          {alert.content}
        </Card>
      </Section>
      <Section title="LLM Analysis">
        <Card variant="inset" padding="sm" className="wrap-anywhere whitespace-pre-wrap font-mono text-xs">
          {JSON.stringify(alert.llm_analysis ?? {}, null, 2)}
        </Card>
      </Section>
      {ticket && (
        <ButtonLink to={ticket} target="_blank" rel="noopener noreferrer" variant="secondary">
          打开 Notion Ticket ↗
        </ButtonLink>
      )}
      <Section title="状态" description="更改状态不会通知反馈者，如需回复请另行告知">
        <StatusChoice alert={alert} />
        {alert.commit_hash && <Mono>commit: {alert.commit_hash}</Mono>}
      </Section>
      <p className="text-subtle text-xs">
        msg {shortId(alert.id)} · sender {shortId(alert.sender_id)}
      </p>
    </Sheet>
  );
}

function StatusChoice({ alert }: { alert: FeedbackAlert }) {
  // The hash being typed; null while none is asked for.
  const [hash, setHash] = useState<string | null>(null);
  const change = useMutation({
    mutationFn: (to: { status: AlertStatus; hash?: string }) => setAlertStatus(alert.id, to.status, to.hash),
    onError: (error) => toast.error(`更新失败：${explainFailure(error)}`),
    async onSuccess() {
      toast.success("状态已更新");
      await reloadQueries(alertsQuery.queryKey);
      setHash(null);
    },
  });

  function markFixed() {
    if (hash?.trim()) change.mutate({ status: "fixed", hash });
    else toast.error(HASH_MISSING);
  }

  function cancelFix() {
    setHash(null);
    toast.error(HASH_MISSING);
  }

  return (
    <ChipRow wrap>
      {ALERT_STATUSES.map((status) => (
        <Chip
          key={status}
          selected={status === alert.alert_status}
          disabled={change.isPending}
          onClick={() => (status === "fixed" ? setHash(alert.commit_hash ?? "") : change.mutate({ status }))}
        >
          {feedbackStatusLabel(status)}
        </Chip>
      ))}
      {hash !== null && (
        <ConfirmDialog
          open
          title={HASH_PROMPT}
          confirmLabel="确认"
          cancelLabel="取消"
          loading={change.isPending}
          onOpenChange={cancelFix}
          onConfirm={markFixed}
        >
          <Input
            aria-label={HASH_PROMPT}
            maxLength={100}
            value={hash}
            onChange={(event) => setHash(event.target.value)}
          />
        </ConfirmDialog>
      )}
    </ChipRow>
  );
}
