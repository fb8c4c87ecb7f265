/*
 * Asks for a second identity check before an admin action. The button opens the dialog, and its
 * success runs `proceed`, which reports back through `onResult` and, for the two entry intents,
 * moves on to the result's route.
 */
import { ShieldCheck } from "lucide-react";
import { useState } from "react";
import { AdminStepUpDialog } from "@/core/admin/AdminStepUpDialog";
import { IntentCard, type IntentCardProps } from "@/core/intents/IntentCard";
import { firstText, targetRouteOf } from "@/core/intents/intentResult";
import { Button } from "@/ui/actions/Button";
import { useNavigate } from "@/ui/frame/useNavigate";

const ADMIN_ENTRY_INTENTS = ["admin.platform.request", "admin.session.request"];

export function StepUpPrompt({ result, onResult }: IntentCardProps) {
  const navigate = useNavigate();
  const [open, setOpen] = useState(false);

  function proceed() {
    onResult("✅ 已进入 Admin 模式。请继续告诉我您想做什么。");
    const route = targetRouteOf(result);
    // Any other intent stays where it is, even if it has a route. A missing intent becomes "" and
    // matches neither entry.
    if (route && ADMIN_ENTRY_INTENTS.includes(result.intent ?? "")) navigate(route);
  }

  return (
    <IntentCard>
      <p>🔐 此操作需要进入 Admin 模式，请先完成二级认证。</p>
      <Button icon={ShieldCheck} block onClick={() => setOpen(true)}>
        验证身份
      </Button>
      <AdminStepUpDialog
        open={open}
        onOpenChange={setOpen}
        onSuccess={proceed}
        pendingIntentLabel={firstText(result.result, "name_cn") ?? "Admin 操作"}
      />
    </IntentCard>
  );
}
