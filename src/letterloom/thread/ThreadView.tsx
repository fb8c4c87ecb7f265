import { useMutation, useQuery } from "@tanstack/react-query";
import { PenLine, Sparkles } from "lucide-react";
import { useEffect } from "react";
import { toast } from "sonner";
import type { Row } from "@/core/backend/client";
import { reloadQueries } from "@/core/backend/queryClient";
import { answerLabel } from "@/core/chat/answeredMail";
import { useDeed } from "@/core/deeds/useDeed";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { Badge } from "@/ui/content/Badge";
import { Card, CardTitle } from "@/ui/content/Card";
import { Page } from "@/ui/frame/Page";
import { useGoBack } from "@/ui/frame/useGoBack";
import { LETTERLOOM_HOME } from "../paths";
import { reportFailure } from "../reportFailure";
import { tintOf } from "../TintedIcon";
import { mailTexts, refusals } from "../texts";
import { PRIORITY_CHIPS, roleStyleOf } from "../vocabulary";
import {
  answererSince,
  draftReplies,
  mailReply,
  markThreadRead,
  senderQuery,
  summarizeThread,
  threadQuery,
} from "./api";
import { ReplyCard } from "./ReplyCard";
import { ThreadMenu } from "./ThreadMenu";
import { ANSWER_NOTES, texts } from "./texts";
import { useReply } from "./useReply";

export function ThreadView({ thread }: { thread: Row<"email_threads"> }) {
  const t = useText();
  const { id, ai_priority: priority } = thread;
  const role = roleStyleOf(thread.sender_role);
  const answered = answerLabel(thread);
  const answerNote = ANSWER_NOTES.get(thread.answered_by);
  const sender = useQuery(senderQuery(id)).data;
  const goBack = useGoBack(LETTERLOOM_HOME);
  const { reply, keepReply } = useReply(thread);
  const drafting = useMutation({
    mutationFn: () => draftReplies(id),
    onSuccess: (draft) => keepReply({ draft, direction: "agree", text: draft.option_agree }),
    onError: reportFailure,
  });
  const sending = useDeed(mailReply(id), {
    refusals,
    restore: keepReply,
    onDone() {
      keepReply(null);
      toast.success(t(texts.sent));
    },
    onRefused({ error, reason }) {
      toast.error(t(texts.sendFailed), { description: reason });
      const answered_by = answererSince(error);
      if (answered_by && reply) keepReply({ ...reply, draft: { ...reply.draft, answered_by } });
    },
  });
  const summarizing = useMutation({
    mutationFn: () => summarizeThread(id),
    async onSuccess() {
      await reloadQueries(threadQuery(thread.user_id, id).queryKey);
      toast.success(t(texts.summarized));
    },
    onError: reportFailure,
  });

  useEffect(() => {
    markThreadRead(id).catch((error) => console.warn("[letterloom/thread] marking as read failed:", error));
  }, [id]);

  return (
    <Page
      title={thread.subject || t(mailTexts.noSubject)}
      backFallback={LETTERLOOM_HOME}
      actions={<ThreadMenu thread={thread} />}
    >
      <div className="flex gap-2">
        <Badge variant="outline" className="border-transparent" style={{ background: tintOf(role.colour) }}>
          <role.icon aria-hidden color={role.colour} />
          {t(role.label)}
        </Badge>
        {answered ? (
          <Badge variant="success">{t(answered)}</Badge>
        ) : (
          priority && <Badge variant={PRIORITY_CHIPS[priority]?.tone ?? "neutral"}>{priority}</Badge>
        )}
      </div>
      <Card variant="accent" className="flex flex-col gap-2">
        <div className="flex flex-wrap items-center justify-between gap-3">
          <CardTitle>{t(texts.summary)}</CardTitle>
          <Button
            variant="soft"
            size="sm"
            icon={Sparkles}
            loading={summarizing.isPending}
            onClick={() => summarizing.mutate()}
          >
            {t(texts.summarize)}
          </Button>
        </div>
        {sender && <p className="wrap-anywhere text-muted text-sm">{t(texts.sender(sender))}</p>}
        <p className={thread.ai_summary ? "wrap-anywhere" : "text-muted"}>
          {thread.ai_summary || t(texts.notSummarized)}
        </p>
      </Card>
      {reply && !drafting.isPending ? (
        <ReplyCard
          reply={reply}
          shownMail={thread.head_id}
          onChange={keepReply}
          onRedraft={drafting.mutate}
          isSending={sending.isPending}
          onSend={() => sending.mutate(reply, { onSuccess: goBack })}
        />
      ) : (
        <>
          {answerNote && <Alert variant={answered ? "success" : "default"}>{t(answerNote)}</Alert>}
          <Button
            variant={answered ? "secondary" : "primary"}
            size="lg"
            block
            icon={PenLine}
            loading={drafting.isPending}
            onClick={() => drafting.mutate()}
          >
            {t(drafting.isPending ? texts.drafting : answered ? texts.draftAgain : texts.draft)}
          </Button>
        </>
      )}
    </Page>
  );
}
