import { useState } from "react";
import { toast } from "sonner";
import { usePoll } from "@/core/async/poll";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { withDetail } from "@/core/backend/moneyAction";
import type { Text } from "@/core/language/text";
import { confirmTransfer, prepareTransfer, type TransferOrder } from "./api";
import { CODE_LENGTH } from "./rules";
import { modeTexts, texts } from "./texts";

/** The order travels with its code: that, and not the fields, is what the server will carry out. */
type Step = { name: "input" } | { name: "token"; order: TransferOrder; token: string; expiresAt: number };

/** From a checked order, over the code that the server issues for it, to the money moved. */
export function useTransferSteps(
  t: (text: Text) => string,
  onSent: (transferId: string, order: TransferOrder) => void,
) {
  const [step, setStep] = useState<Step>({ name: "input" });
  const [code, setCode] = useState("");
  const [now, setNow] = useState(Date.now);
  usePoll(() => setNow(Date.now()), step.name === "token" ? 1000 : null);

  const preparing = useExclusiveMutation({
    mutationFn: prepareTransfer,
    onSuccess(result, order) {
      if (!result.ok) return void toast.error(withDetail(t(texts.failPrepare), result.detail));
      const { token, expires_at } = result.reply;
      setCode("");
      setNow(Date.now());
      setStep({ name: "token", order, token, expiresAt: Date.parse(expires_at) });
    },
  });

  const confirming = useExclusiveMutation({
    mutationFn: (prepared: { code: string; order: TransferOrder }) => confirmTransfer(prepared.code),
    onSuccess(result, { order }) {
      if (!result.ok) return void toast.error(withDetail(t(texts.failConfirm), result.detail));
      toast.success(t(modeTexts[order.mode].success(order.amount)));
      onSent(result.reply.result.transfer_id, order);
    },
  });

  function confirm() {
    if (step.name !== "token") return;
    if (code.length === CODE_LENGTH) confirming.mutate({ code, order: step.order });
    else toast.error(t(texts.invalidToken));
  }

  return {
    step,
    code,
    setCode,
    secondsLeft: step.name === "token" ? Math.max(0, Math.floor((step.expiresAt - now) / 1000)) : 0,
    busy: preparing.isPending || confirming.isPending,
    prepare: preparing.mutate,
    confirm,
    reEnter: () => setStep({ name: "input" }),
  };
}
