import { useMutation } from "@tanstack/react-query";
import { useState } from "react";
import { useLocation, useNavigate, useSearchParams } from "react-router";
import { toast } from "sonner";
import { useAuth } from "@/core/auth/AuthProvider";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { firstCharacters } from "@/platform/text/firstCharacters";
import { sendFeedback } from "./api";
import { collectDeviceInfo, readOpsLog } from "./device";
import { type Feedback, feedbackSeverity, feedbackTicketId } from "./report";
import { textRule, texts } from "./texts";

export const TITLE_LIMIT = 50;
export const DESCRIPTION_LIMIT = 500;

type Draft = Pick<Feedback, "type" | "title" | "description"> & { attachesOperations: boolean };

const draftAbout = (caughtError: string): Draft => ({
  type: "bug",
  title: firstCharacters(caughtError, TITLE_LIMIT),
  description: caughtError && `自动捕获错误：\n${caughtError}`,
  attachesOperations: true,
});

export function useFeedbackForm() {
  const t = useText(textRule);
  const navigate = useNavigate();
  const askToSignIn = useAskToSignIn();
  const { pathname } = useLocation();
  const [query] = useSearchParams();
  const { accountId } = useAuthReady();
  const zumiNumber = useAuth().profile?.zumi_number ?? null;

  const [draft, setDraft] = useState(() => draftAbout(query.get("err") ?? ""));
  const [atOpening] = useState(() => ({
    source: query.get("from"),
    path: query.get("path") ?? pathname,
    device: collectDeviceInfo(),
    operations: readOpsLog(),
  }));
  const attached = { ...atOpening, zumiNumber };
  const [title, description] = [draft.title.trim(), draft.description.trim()];

  const send = useMutation({
    async mutationFn(senderId: string) {
      const { type, attachesOperations } = draft;
      const ticketId = feedbackTicketId(type);
      const severity = feedbackSeverity(type, description);
      const operations = attachesOperations ? attached.operations : [];
      await sendFeedback(senderId, { ...attached, ticketId, type, severity, title, description, operations });
      return ticketId;
    },
    onSuccess(ticketId) {
      toast.success(t(texts.submitted(ticketId)));
      navigate("/home");
    },
    onError: (error) => toast.error(t(texts.failed(explainFailure(error)))),
  });

  return {
    draft,
    attached,
    change: (fields: Partial<Draft>) => setDraft({ ...draft, ...fields }),
    isComplete: title !== "" && description !== "",
    isSending: send.isPending,
    submit: () => (accountId ? send.mutate(accountId) : askToSignIn(t(texts.logInFirst))),
  };
}
