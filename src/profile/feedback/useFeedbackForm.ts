import { useState } from "react";
import { useLocation, useNavigate, useSearchParams } from "react-router";
import { toast } from "sonner";
import * as z from "zod/mini";
import { useAuth } from "@/core/auth/AuthProvider";
import { UNSENT_PREFIX, useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { useDeed } from "@/core/deeds/useDeed";
import { useText } from "@/core/language/useText";
import { settings } from "@/core/settings";
import { deviceStore } from "@/platform/deviceStore";
import { firstCharacters } from "@/platform/text/firstCharacters";
import { type FeedbackDraft, feedbackReport } from "./api";
import { collectDeviceInfo, readOpsLog } from "./device";
import { textRule, texts } from "./texts";

export const TITLE_LIMIT = 50;
export const DESCRIPTION_LIMIT = 500;

const draftSchema = z.object({
  type: z.enum(["bug", "suggest", "feature", "other"]),
  title: z.string(),
  description: z.string(),
  attachesOperations: z.boolean(),
});

const draftAbout = (caughtError: string): FeedbackDraft => ({
  type: "bug",
  title: firstCharacters(caughtError, TITLE_LIMIT),
  description: caughtError && `自动捕获错误：\n${caughtError}`,
  attachesOperations: true,
});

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

  // It stays on the device until it is sent: whoever reports somebody looks up their name and what they wrote.
  const storeKey = `${UNSENT_PREFIX}${accountId}:feedback`;
  const caughtError = query.get("err") ?? "";
  const [entered, setEntered] = useState<FeedbackDraft>();
  const draft =
    entered ?? (caughtError ? null : deviceStore.getJson(storeKey, draftSchema)) ?? draftAbout(caughtError);

  function enter(entry: FeedbackDraft) {
    setEntered(entry);
    if (accountId) deviceStore.setJson(storeKey, entry);
  }

  const [atOpening] = useState(() => ({
    source: query.get("from"),
    path: query.get("path") ?? pathname,
    device: collectDeviceInfo(),
    operations: readOpsLog(),
  }));
  const attached = { ...atOpening, zumiNumber };
  const mailbox = atOpening.source === "child-safety" ? settings.childSafetyEmail : settings.supportEmail;
  const [title, description] = [draft.title.trim(), draft.description.trim()];
  const mail = { mailbox, link: mailTo(mailbox, title, `${description}\n\n${atOpening.device.userAgent}`) };

  const send = useDeed(feedbackReport(), {
    onDone: (ticketId) => toast.success(t(texts.submitted(ticketId))),
    restore: ({ senderId: _, ...report }) => enter(report),
    // The neighbours may have used up the network's reports, and this one may be about a child in danger.
    onRefused({ reason }) {
      if (accountId) deviceStore.setJson(storeKey, draft);
      toast.error(t(texts.failed(reason)), {
        action: { label: t(texts.writeMail), onClick: () => window.location.assign(mail.link) },
      });
    },
  });

  function submit() {
    if (!accountId) return askToSignIn(t(texts.logInFirst));
    // From here on the deed keeps it.
    setEntered(draft);
    deviceStore.remove(storeKey);
    const report = { senderId: accountId, ...draft, title, description };
    send.mutate(report, { means: attached, onSuccess: () => navigate("/home") });
  }

  return {
    draft,
    attached,
    change: (fields: Partial<FeedbackDraft>) => enter({ ...draft, ...fields }),
    isComplete: title !== "" && description !== "",
    isSending: send.isPending,
    submit,
    /** The same by e-mail, for a visitor: perhaps nobody else can help them back into their account. */
    mail: isReady && !accountId ? mail : null,
  };
}
