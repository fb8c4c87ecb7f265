/*
 * Takes the mailed code from the guest, shows how long it stays valid, and leads back to the form
 * or to a new code. The typed code and the requests live in `invite`; only the countdown belongs
 * to this component.
 */
import { MailCheck } from "lucide-react";
import { useCountdown } from "@/core/async/useCountdown";
import { formatMSs } from "@/core/format/durations";
import { Button } from "@/ui/actions/Button";
import { CodeInput } from "@/ui/forms/CodeInput";
import { Form } from "@/ui/forms/Form";
import { GuestCard } from "./GuestCard";
import type { GuestVerification } from "./guestStore";
import type { GuestInvite } from "./useGuestInvite";

const CODE_LENGTH = 6;

export function CodeStep({ invite, verification }: { invite: GuestInvite; verification: GuestVerification }) {
  // `busy` covers sending as well as checking, so a resend also puts the submit button into its
  // loading state.
  const { code, busy, resendIn } = invite;
  // Turns an expiry in epoch milliseconds into whole seconds: 299,600 ms left gives 300. A past
  // expiry gives 0 instead of a negative count. After a reload the countdown goes on from what is
  // left.
  const { secondsLeft } = useCountdown(
    Math.max(0, Math.round((verification.expires_at - Date.now()) / 1000)),
  );
  const timeLeft = formatMSs(secondsLeft);

  return (
    <GuestCard
      icon={MailCheck}
      title="验证码已发送至"
      description={
        <>
          <span className="mb-1 block font-medium text-body text-fg">{verification.email}</span>
          <span className="tabular-nums">验证码 5 分钟内有效（剩余 {timeLeft}）</span>
        </>
      }
    >
      <Form onSubmit={() => invite.checkCode(verification)}>
        <CodeInput
          aria-label="验证码"
          autoFocus
          value={code}
          onValueChange={invite.setCode}
          className="self-center"
        />
        <Button type="submit" size="lg" loading={busy} disabled={code.length < CODE_LENGTH}>
          {busy ? "验证中..." : "验证并加入"}
        </Button>
      </Form>
      <div className="flex justify-between">
        <Button variant="link" size="sm" onClick={invite.backToForm}>
          ← 修改邮箱
        </Button>
        <Button variant="link" size="sm" disabled={resendIn > 0 || busy} onClick={invite.sendCode}>
          {resendIn > 0 ? `重新发送 (${resendIn}s)` : "未收到？重新发送"}
        </Button>
      </div>
    </GuestCard>
  );
}
