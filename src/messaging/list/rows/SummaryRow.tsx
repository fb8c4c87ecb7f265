/*
 * Draws the summary of one linked platform as a conversation row. `lookOf` turns the platform into
 * a label, colour, icon, number, path and texts, and the row joins these with the summary's count,
 * preview and time.
 */
import { Mail, MessageCircle } from "lucide-react";
import { hiddenForNow, useHiddenPast } from "@/core/auth/HiddenPast";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { PLATFORM_NUMBERS } from "../../outside/platforms";
import type { PlatformSummary } from "../platformSummaries";
import { texts } from "../texts";
import { ConversationRow } from "./ConversationRow";
import { MarkAvatar } from "./MarkAvatar";

function lookOf(platform: PlatformSummary["platform"]) {
  // Email is a bare string, the others are objects, so this check has to come before
  // `platform.name` is read.
  if (platform === "email") {
    return {
      label: texts.email,
      color: "#EA4335",
      Mark: Mail,
      number: PLATFORM_NUMBERS.email,
      path: "/home/apps/letterloom",
      counted: texts.threadCount,
      nothingYet: texts.noEmails,
    };
  }
  const number = PLATFORM_NUMBERS[platform.name];
  return {
    label: { en: platform.label, zh: platform.label },
    color: platform.color,
    Mark: MessageCircle,
    number,
    path: `/home/messages/aggregate/${number}`,
    counted: texts.contactCount,
    nothingYet: texts.noMessages,
  };
}

/** Everything from one linked outside platform, as one line. */
export function SummaryRow({ summary: { platform, count, preview, lastAt } }: { summary: PlatformSummary }) {
  const t = useText();
  const { label, color, Mark, number, path, counted, nothingYet } = lookOf(platform);
  // Stands in for an empty preview, whereas a null preview means a failed load. With 3 contacts
  // and an empty preview the row reads "3 contacts · No messages yet"; with 0 and null it reads
  // "Failed to load".
  const nothing = useHiddenPast() ? hiddenForNow : nothingYet;
  return (
    <ConversationRow
      avatar={
        <MarkAvatar color={color}>
          <Mark />
        </MarkAvatar>
      }
      title={t(label)}
      tag={
        <Badge variant="secondary" className="px-1.5 py-0 text-2xs">
          *{number}
        </Badge>
      }
      preview={
        (count > 0 ? t(counted(count)) : "") + (preview || t(preview === null ? texts.loadFailed : nothing))
      }
      time={lastAt}
      open={path}
    />
  );
}
