/*
 * Keeps the draft of the feedback form and offers the ways to send it. The query string fills the
 * first draft and the circumstances, which stay as they were at opening while the draft changes.
 * Submitting sends the trimmed draft through the deed, with the circumstances as its means, and
 * opens the home page on success. A refusal offers the same text as an e-mail, and a visitor gets
 * that e-mail from the start.
 */
import { useState } from "react";
import { useLocation, useSearchParams } from "react-router";
import { toast } from "sonner";
import { useAuth } from "@/core/auth/AuthProvider";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { useDeed } from "@/core/deeds/useDeed";
import { useText } from "@/core/language/useText";
import { settings } from "@/core/settings";
import { firstCharacters } from "@/platform/text/firstCharacters";
import { useNavigate } from "@/ui/frame/useNavigate";
import { type FeedbackDraft, feedbackReport } from "./api";
import { collectDeviceInfo, readOpsLog } from "./device";
import { textRule, texts } from "./texts";

export const TITLE_LIMIT = 50;
export const DESCRIPTION_LIMIT = 500;

/**
 * Without a caught error the description stays empty too: the heading alone would make the form
 * count as complete.
 */
const draftAbout = (caughtError: string): FeedbackDraft => ({
  type: "bug",
  title: firstCharacters(caughtError, TITLE_LIMIT),
  description: caughtError && `自动捕获错误：\n${caughtError}`,
  attachesOperations: true,
});

/**
 * Encoding keeps the user's own "&", "?" and line breaks from ending a field of the link: "a & b"
 * becomes "a%20%26%20b".
 */
const mailTo = (mailbox: string, subject: string, body: string) =>
  `mailto:${mailbox}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}`;

export function useFeedbackForm() {
  const t = useText(textRule);
  const navigate = useNavigate();
  const askToSignIn = useAskToSignIn();
  const { pathname } = useLocation();
  const [query] = useSearchParams();
  const { accountId, isReady } = useAuthReady();
  const zumiNumber = useAuth().profile?.zumi_number ?? null;

  const [draft, setDraft] = useState(() => draftAbout(query.get("err") ?? ""));
  // State with an initialiser is filled once, so the path, the window's size and the operations
  // remain those of the opening. A plain object would read the log again on each render.
  const [atOpening] = useState(() => ({
    source: query.get("from"),
    path: query.get("path") ?? pathname,
    device: collectDeviceInfo(),
    operations: readOpsLog(),
  }));
  // Joined on each render and not kept with the rest, since the profile may arrive after the form
  // has opened.
  const attached = { ...atOpening, zumiNumber };
  // Both the visitor's e-mail and the one offered after a refusal go to the mailbox chosen here.
  const mailbox = atOpening.source === "child-safety" ? settings.childSafetyEmail : settings.supportEmail;
  const [title, description] = [draft.title.trim(), draft.description.trim()];
  const mail = { mailbox, link: mailTo(mailbox, title, `${description}\n\n${atOpening.device.userAgent}`) };

  const send = useDeed(feedbackReport(), {
    onDone: (ticketId) => toast.success(t(texts.submitted(ticketId))),
    // The sender is taken out because a draft has none. The title and description come back
    // trimmed, as they were sent.
    restore: ({ senderId: _, ...report }) => setDraft(report),
    // The neighbours may have used up the network's reports, and this one may be about a child in danger.
    onRefused: ({ reason }) =>
      toast.error(t(texts.failed(reason)), {
        action: { label: t(texts.writeMail), onClick: () => window.location.assign(mail.link) },
      }),
  });

  function submit() {
    // The trimmed texts replace those of the draft, so what is sent is what `isComplete` has
    // judged.
    const report = { ...draft, title, description };
    // A visitor is only asked to sign in: nothing is sent, and the draft stays as it is.
    if (!accountId) askToSignIn(t(texts.logInFirst));
    else
      send.mutate(
        { senderId: accountId, ...report },
        { means: attached, onSuccess: () => navigate("/home") },
      );
  }

  return {
    draft,
    attached,
    change: (fields: Partial<FeedbackDraft>) => setDraft({ ...draft, ...fields }),
    isComplete: title !== "" && description !== "",
    // Until the next page has opened, a further press would send it again.
    isSending: send.isPending || send.isSuccess,
    submit,
    /** The same by e-mail, for a visitor: perhaps nobody else can help them back into their account. */
    mail: isReady && !accountId ? mail : null,
  };
}
