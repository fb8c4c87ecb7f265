/*
 * Turns a chat message about an e-mail into a card with its subject, a summary, a badge and the
 * next actions. The message's metadata is parsed into `mail`, from which the icon, the badge and
 * the thread link follow. Open and Reply navigate to the thread, while Later hides the card and
 * writes the time to the message.
 */
import { Bell, BriefcaseBusiness, Crown, Mail, UserRound } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import * as z from "zod/mini";
import { serverTime } from "@/core/async/serverClock";
import { answerLabel } from "@/core/chat/answeredMail";
import type { ChatMessage } from "@/core/chat/messages";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { IconTile } from "@/ui/content/IconTile";
import { useNavigate } from "@/ui/frame/useNavigate";
import { updateMessage } from "../../chat/api";
import { NoticeFrame } from "./NoticeFrame";
import { noticeField } from "./noticeField";
import { texts } from "./texts";

/**
 * Each field has a fallback, so one bad value does not spoil the rest: an unknown role becomes
 * "other" and an unknown priority becomes "informational". The text fields fall back to an empty
 * string.
 */
const metadataSchema = z.object({
  subject: noticeField,
  thread_id: noticeField,
  sender_role: z.catch(z.enum(["business", "boss", "personal", "notification", "other"]), "other"),
  ai_priority: z.catch(z.enum(["need_action", "informational", "low"]), "informational"),
  answered_by: noticeField,
});

type EmailNotificationMetadata = z.infer<typeof metadataSchema>;

/**
 * Has a key for each role the schema can yield, so the lookup needs no default. A role added there
 * needs an icon here.
 */
const ROLE_ICONS = {
  business: BriefcaseBusiness,
  boss: Crown,
  personal: UserRound,
  notification: Bell,
  other: Mail,
};

const PRIORITIES = {
  need_action: { label: texts.needAction, variant: "danger" },
  informational: { label: texts.informational, variant: "warning" },
  low: { label: texts.low, variant: "secondary" },
} as const;

/** A mail that the e-mail assistant thinks the user should see. The message's content is its summary. */
export function EmailNoticeCard({ message }: { message: ChatMessage }) {
  const t = useText();
  const navigate = useNavigate();
  // Hides the card at once, without waiting for the write in `dismiss`. It lasts only while the
  // card is mounted.
  const [dismissed, setDismissed] = useState(false);
  const mail: EmailNotificationMetadata = metadataSchema.parse(message.metadata ?? {});
  // Must stay below the hooks, which have to run in the same order on every render.
  if (dismissed) return null;

  // Does nothing without a thread id. The id is encoded to remain one path segment, so "a/b"
  // becomes "a%2Fb"; `query` is appended as it is and must bring its own question mark.
  function openThread(query = "") {
    if (mail.thread_id)
      navigate(`/home/apps/letterloom/thread/${encodeURIComponent(mail.thread_id)}${query}`);
  }

  // Spreads the message's own metadata rather than the parsed `mail`, because parsing drops the
  // fields that the schema does not name and they would be lost in the write.
  function dismiss() {
    setDismissed(true);
    toast(t(texts.putOff));
    void updateMessage(message, {
      metadata: { ...message.metadata, dismissed_at: serverTime() },
    });
  }

  // `||` rather than `??`, since a missing subject arrives as an empty string.
  const subject = mail.subject || t(texts.newEmail);
  // When there is a label, it takes the place of the priority in the badge, and the Reply button
  // is left out.
  const answered = answerLabel(mail);
  const priority = PRIORITIES[mail.ai_priority];
  return (
    <NoticeFrame
      label={subject}
      actions={
        <>
          <Button variant="soft" size="sm" onClick={() => openThread()}>
            {t(texts.open)}
          </Button>
          {!answered && (
            <Button variant="ghost" size="sm" onClick={() => openThread("?draft=1")}>
              {t(texts.reply)}
            </Button>
          )}
          <Button variant="ghost" size="sm" onClick={dismiss}>
            {t(texts.later)}
          </Button>
        </>
      }
    >
      <div className="flex gap-3 p-3.5">
        <IconTile icon={ROLE_ICONS[mail.sender_role]} tone="info" />
        <div className="min-w-0 flex-1">
          <div className="flex items-center justify-between gap-2">
            <p className="truncate font-semibold">{subject}</p>
            <Badge variant={answered ? "success" : priority.variant}>{t(answered ?? priority.label)}</Badge>
          </div>
          <p className="wrap-anywhere mt-1 line-clamp-2 text-muted text-sm">{message.content}</p>
        </div>
      </div>
    </NoticeFrame>
  );
}
