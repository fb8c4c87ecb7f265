import { useState } from "react";
import { toast } from "sonner";
import { usePoll } from "@/core/async/poll";
import { serverNow } from "@/core/async/serverClock";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure, withReason } from "@/core/backend/explainFailure";
import { useDeed } from "@/core/deeds/useDeed";
import type { Text } from "@/core/language/text";
import { type MoneyOrder, redPacket, transfer } from "../transfer/api";
import { prepareTransfer, type TransferMode } from "./api";
import { CODE_LENGTH } from "./rules";
import { modeTexts, refusals, texts } from "./texts";

/** The order travels with its code: that, and not the fields, is what the server will carry out. */
type Step = { name: "input" } | { name: "token"; order: MoneyOrder; token: string; expiresAt: number };

/** From a checked order, over the code that the server issues for it, to the money moved. */
export function useTransferSteps(mode: TransferMode, t: (text: Text) => string, onSent: () => void) {
  const [step, setStep] = useState<Step>({ name: "input" });
  const [code, setCode] = useState("");
  const [now, setNow] = useState(serverNow);
  usePoll(() => setNow(serverNow()), step.name === "token" ? 1000 : null);

  const preparing = useExclusiveMutation({
    mutationFn: (order: MoneyOrder) => prepareTransfer(mode, order),
    onError: (error) => toast.error(withReason(t(texts.failPrepare), explainFailure(error, refusals))),
    onSuccess({ token, expires_at }, order) {
      setCode("");
      setNow(serverNow());
      setStep({ name: "token", order, token, expiresAt: Date.parse(expires_at) });
    },
  });

  // The code is no part of the order, so a new code for an unanswered order does not pay it again.
  const confirming = useDeed(mode === "redpacket" ? redPacket() : transfer(), {
    refusals,
    onRefused: ({ reason, remedy }) =>
      toast.error(withReason(t(texts.failConfirm), reason), { action: remedy }),
    onDone: (_id, { amount }) => toast.success(t(modeTexts[mode].success(amount))),
  });

  function confirm() {
    if (step.name !== "token") return;
    if (code.length === CODE_LENGTH) confirming.mutate(step.order, { means: code, onSuccess: onSent });
    else toast.error(t(texts.invalidToken));
  }

  return {
    step,
    code,
    setCode,
    secondsLeft: step.name === "token" ? Math.max(0, Math.floor((step.expiresAt - now) / 1000)) : 0,
    busy: preparing.isPending || confirming.isPending,
    outcomeUnknown: confirming.outcomeUnknown,
    prepare: preparing.mutate,
    confirm,
    reEnter: () => setStep({ name: "input" }),
  };
}
