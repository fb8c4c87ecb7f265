import { useState } from "react";
import { useLocation, useNavigate, useSearchParams } from "react-router";
import { toast } from "sonner";
import { useAuth } from "@/core/auth/AuthProvider";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { useDeed } from "@/core/deeds/useDeed";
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

  const send = useDeed({
    name: "feedback",
    act({ senderId, attachesOperations, ...report }: { senderId: string } & Draft, key) {
      const ticketId = feedbackTicketId(report.type);
      const severity = feedbackSeverity(report.type, report.description);
      const operations = attachesOperations ? attached.operations : [];
      return sendFeedback(senderId, { ...attached, ...report, ticketId, severity, operations }, key);
    },
    onDone: (ticketId) => toast.success(t(texts.submitted(ticketId))),
    restore: ({ senderId: _, ...report }) => setDraft(report),
    onRefused: ({ reason }) => toast.error(t(texts.failed(reason))),
  });

  function submit() {
    const report = { ...draft, title, description };
    if (!accountId) askToSignIn(t(texts.logInFirst));
    else send.mutate({ senderId: accountId, ...report }, { onSuccess: () => navigate("/home") });
  }

  return {
    draft,
    attached,
    change: (fields: Partial<Draft>) => setDraft({ ...draft, ...fields }),
    isComplete: title !== "" && description !== "",
    isSending: send.isPending,
    submit,
  };
}
