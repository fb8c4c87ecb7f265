/*
 * Moves a guest from the form through the mailed code to a guest session, with an error step for
 * invites that can't be used. The first step comes from the session store. `sendCode` and
 * `checkCode` store their result before they change the step, so a reload resumes where the guest
 * was. Both run through `attempt`, which shares one exclusive runner and sorts the failures.
 */
import { useState } from "react";
import { toast } from "sonner";
import { isEmailAddress } from "@/accounts/register/signupRules";
import { useCountdown } from "@/core/async/useCountdown";
import { useExclusive } from "@/core/async/useExclusive";
import { failureCode } from "@/core/backend/failureCode";
import { plainIdentifier } from "../../../supabase/functions/_shared/catalogues/plainDigits";
import { requestCode, verifyCode } from "./api";
import {
  findGuestSession,
  forgetVerification,
  type GuestSession,
  type GuestVerification,
  keepGuestSession,
  keepVerification,
  pendingVerification,
} from "./guestStore";

const RESEND_SECONDS = 60;

/** Refusals of the invite itself, which no second try can mend. */
const DEAD_ENDS: Partial<Record<string, string>> = {
  FORBIDDEN: "邀请已关闭或已过期",
  NOT_FOUND: "邀请链接无效",
};

/**
 * After these the guest stays on the same step and can try again, so they appear as toasts.
 */
const SETBACKS: Partial<Record<string, string>> = {
  wrong_code: "验证码错误或已过期",
  VALIDATION_ERROR: "请输入有效的邮箱",
  RATE_LIMITED: "操作过于频繁，请稍后再试",
  BUDGET_EXHAUSTED: "操作过于频繁，请稍后再试",
};

type Step =
  | { status: "form" }
  | { status: "verifying"; verification: GuestVerification }
  | { status: "ready_to_join"; session: GuestSession }
  | { status: "error"; message: string };

export type GuestInvite = ReturnType<typeof useGuestInvite>;

/** Where a reload has interrupted the guest. */
function firstStep(token: string, verification: GuestVerification | null): Step {
  // A finished session wins over a pending code. Only the invite token is known at this point, so
  // the lookup goes by that.
  const session = findGuestSession("", token);
  if (session) return { status: "ready_to_join", session };
  return verification ? { status: "verifying", verification } : { status: "form" };
}

/** A guest's way from an invite's link, through a mailed code, to a guest session. */
export function useGuestInvite(token: string) {
  // Read once, on the first render, since the read also removes an expired entry. The same result
  // chooses the first step and fills in the form.
  const [restored] = useState(() => pendingVerification(token));
  const [step, setStep] = useState(() => firstStep(token, restored));
  const [guest, setGuest] = useState({ name: restored?.name ?? "", email: restored?.email ?? "" });
  const [hostName, setHostName] = useState<string | null>();
  const [code, setCode] = useState("");
  const resend = useCountdown();
  const [busy, run] = useExclusive();

  const attempt = (action: () => Promise<void>) =>
    run(() =>
      action().catch((error) => {
        // A failure that neither table knows gets the general network message.
        const refusal = failureCode(error) ?? "";
        const message = DEAD_ENDS[refusal];
        if (message) setStep({ status: "error", message });
        else toast.error(SETBACKS[refusal] ?? "网络错误，请重试");
        // Clears the field for another try; other failures leave the typed code in place.
        if (refusal === "wrong_code") setCode("");
      }),
    );

  function sendCode() {
    // Normalised before the check, so the address that is checked is also the one sent and stored.
    const asked = { ...guest, email: plainIdentifier(guest.email) };
    if (!guest.name.trim()) return void toast.error("请输入有效的名字（1-50字）");
    if (!isEmailAddress(asked.email)) return void toast.error("请输入有效的邮箱");
    void attempt(async () => {
      // The server gives a duration, which is added to this device's clock: 300 seconds from
      // 1,000,000 gives 1,300,000. `CodeStep` and `pendingVerification` compare it with the same
      // clock.
      const { verification_id, expires_in_seconds, host_name } = await requestCode(token, asked);
      const verification = { ...asked, verification_id, expires_at: Date.now() + expires_in_seconds * 1000 };
      keepVerification(token, verification);
      setHostName(host_name);
      setCode("");
      setStep({ status: "verifying", verification });
      resend.start(RESEND_SECONDS);
      toast.success("验证码已发送");
    });
  }

  const checkCode = ({ verification_id, name }: GuestVerification) =>
    attempt(async () => {
      const admission = await verifyCode(token, verification_id, code);
      const session = { ...admission, guest_name: name.trim(), invite_token: token };
      // The session is stored before the verification is dropped. A reload between the two finds
      // the session, while the reverse order could leave the guest with neither.
      keepGuestSession(session);
      forgetVerification(token);
      setStep({ status: "ready_to_join", session });
    });

  function backToForm() {
    // Without this a reload would bring back the code step. `guest` stays as it is, so the form is
    // still filled in.
    forgetVerification(token);
    setStep({ status: "form" });
  }

  return {
    step,
    guest,
    setGuest,
    hostName,
    code,
    setCode,
    busy,
    resendIn: resend.secondsLeft,
    sendCode,
    checkCode,
    backToForm,
  };
}
