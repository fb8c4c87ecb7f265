/*
 * Shows what was understood and a plan, and changes the setting once the user confirms. Confirming
 * runs the mutation; if an admin session is needed, it opens the step-up dialog, whose success
 * runs the same mutation again. A finished change replaces the buttons with a badge, while an
 * error appears under them and leaves them ready for another try.
 */
import { useMutation } from "@tanstack/react-query";
import { useState } from "react";
import * as z from "zod/mini";
import { AdminStepUpDialog } from "@/core/admin/AdminStepUpDialog";
import { NO_SESSION, updateAdminConfig } from "@/core/admin/updateAdminConfig";
import { explainFailure } from "@/core/backend/explainFailure";
import { BackendError } from "@/core/backend/outcome";
import { IntentCard, type IntentCardProps } from "@/core/intents/IntentCard";
import { firstText, paramsOf } from "@/core/intents/intentResult";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";

/**
 * Fixed text, the same for every request; it is not worked out from the parameters.
 */
const PLAN = ["✓ 更新 admin_config 表", "✓ 写入审计日志", "✓ 5 分钟内所有相关逻辑生效"];

/**
 * A value that is missing or cannot be expressed as JSON becomes null.
 */
const valueSchema = z.catch(z.json(), null);

/**
 * Strings appear without quotes, anything else as JSON: "on" gives on, and { a: 1 } gives {"a":1}.
 * The `?? null` is needed because JSON.stringify(undefined) returns undefined, not a string.
 */
const shown = (value: unknown) => (typeof value === "string" ? value : JSON.stringify(value ?? null));

/** Changes one setting in three steps: what was understood, what will happen, and the user's word. */
export function ThreeStepConfirmCard({ result, onResult }: IntentCardProps) {
  const [stepUpOpen, setStepUpOpen] = useState(false);
  const name = firstText(result.result, "name_cn");
  const handler = firstText(result.result, "handler") ?? "";
  const params = paramsOf(result);
  const key = firstText(params, "param_key");

  const change = useMutation({
    async mutationFn(): Promise<"done" | "needsSession"> {
      // Fails before any request is sent, and the message ends in the alert. A result without a
      // handler gets here too, as "".
      if (handler !== "admin.ads.updateConfig") throw new Error(`未实现的处理器：${handler}`);
      const new_value = valueSchema.parse(params.new_value);
      const { data, error } = await updateAdminConfig({ param_key: key, new_value });
      // Returned, not thrown, so that `change.error` stays empty and no alert shows beside the
      // dialog. The general check below would turn it into an error, so this one comes first.
      if (error?.code === NO_SESSION) return "needsSession";
      if (error) throw new BackendError(error);
      onResult(`✅ 已更新：${key} 从 ${shown(data.old_value)} → ${shown(data.new_value)}`);
      return "done";
    },
    // Handles both outcomes: "needsSession" opens the dialog, also after a repeated attempt, and
    // "done" makes sure it is closed.
    onSuccess: (outcome) => setStepUpOpen(outcome === "needsSession"),
  });

  return (
    <IntentCard>
      <div className="flex flex-col gap-1.5">
        <p className="text-muted text-xs">🤖 我理解您要：</p>
        <p className="font-semibold">{name}</p>
        <code className="rounded-control bg-fill px-2.5 py-2 text-xs">
          {key ? `${key} → ${shown(params.new_value)}` : JSON.stringify(params)}
        </code>
      </div>
      <div className="flex flex-col gap-1.5">
        <p className="text-muted text-xs">📊 执行方案：</p>
        <ul className="text-sm">
          {PLAN.map((line) => (
            <li key={line}>{line}</li>
          ))}
        </ul>
      </div>
      {change.data === "done" ? (
        <Badge variant="success" className="self-start">
          已完成
        </Badge>
      ) : (
        <div className="flex gap-2">
          <Button size="sm" className="flex-1" loading={change.isPending} onClick={() => change.mutate()}>
            ✅ 确认执行
          </Button>
          <Button
            size="sm"
            variant="secondary"
            disabled={change.isPending}
            onClick={() => onResult("已取消")}
          >
            ❌ 取消
          </Button>
        </div>
      )}
      {change.error && (
        <p role="alert" className="text-danger text-sm">
          {explainFailure(change.error)}（点「确认执行」重试）
        </p>
      )}
      <AdminStepUpDialog
        open={stepUpOpen}
        onOpenChange={setStepUpOpen}
        onSuccess={() => change.mutate()}
        pendingIntentLabel={name}
      />
    </IntentCard>
  );
}
