import { ShieldCheck } from "lucide-react";
import { useId, useState } from "react";
import { Button } from "@/ui/actions/Button";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { PasswordInput } from "@/ui/forms/PasswordInput";
import { Dialog } from "@/ui/overlays/Dialog";
import { useExclusive } from "../async/useExclusive";
import { explainFailure } from "../backend/explainFailure";
import { verifySecondaryPassword } from "./api";
import { refreshAdminSession } from "./useAdminSession";

interface AdminStepUpDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  onSuccess: (sessionId: string) => void;
  /** The action that waits for the step-up. */
  pendingIntentLabel?: string;
}

/** Opens an admin session with the user's secondary password. */
export function AdminStepUpDialog({
  open,
  onOpenChange,
  onSuccess,
  pendingIntentLabel,
}: AdminStepUpDialogProps) {
  const formId = useId();
  const [password, setPassword] = useState("");
  const [error, setError] = useState("");
  const [checking, run] = useExclusive();

  function close() {
    setPassword("");
    setError("");
    onOpenChange(false);
  }

  async function check() {
    setError("");
    const reply = await verifySecondaryPassword(password);
    const sessionId = reply.data?.session_id;
    if (sessionId) {
      await refreshAdminSession();
      onSuccess(sessionId);
      close();
    } else {
      setError(reply.error ? explainFailure(reply.error) : "认证失败");
      setPassword("");
    }
  }

  return (
    <Dialog
      size="sm"
      open={open}
      onOpenChange={close}
      // A cancel during the check would not stop the waiting action from running.
      dismissible={!checking}
      title={
        <span className="flex items-center gap-2">
          <ShieldCheck aria-hidden className="size-5 text-accent" />
          二级认证
        </span>
      }
      description={
        pendingIntentLabel ? `操作「${pendingIntentLabel}」需要二级认证` : "请输入二级密码以进入 Admin 模式"
      }
      footer={
        <>
          <Button variant="secondary" disabled={checking} onClick={close}>
            取消
          </Button>
          <Button type="submit" form={formId} disabled={!password || checking}>
            {checking ? "验证中..." : "确认"}
          </Button>
        </>
      }
    >
      <Form id={formId} onSubmit={() => password && run(check)}>
        <Field label="请输入您的二级密码" error={error}>
          <PasswordInput
            autoFocus
            autoComplete="off"
            placeholder="输入密码"
            value={password}
            onChange={(event) => setPassword(event.target.value)}
          />
        </Field>
      </Form>
    </Dialog>
  );
}
