/*
 * Shows how far a deck has come: a status line with a percentage, badges for the task's
 * attachments, and a list of slides with their own states until the deck is over. Everything is
 * derived from the deck passed in, apart from the attachments, which are queried by task id. The
 * building flag comes from the parent, because a build on this device is not visible in the stored
 * status.
 */
import { useQuery } from "@tanstack/react-query";
import { CircleAlert, CircleCheck, CircleDashed, LoaderCircle } from "lucide-react";
import { untranslated } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { attachmentsQuery } from "../attachments/api";
import {
  type AttachmentRules,
  attachmentKindIcon,
  taskAttachmentRoles,
} from "../attachments/attachmentRules";
import { isOver } from "../projects/api";
import { PanelProgress } from "../tasks/PanelFrame";
import { panelTexts } from "../tasks/panelTexts";
import type { Deck } from "./api";
import { texts } from "./texts";

/**
 * A role without a label here is shown under its raw name.
 */
const ATTACHMENT_ROLE_LABELS: AttachmentRules["roles"] = taskAttachmentRoles.ppt.roles;

/**
 * The order of the checks matters. A finished deck that is being assembled again still has the
 * status "done", so the building flag is asked first. Any status not named here reads as failed.
 */
function statusOf({ status, slides, target_slide_count }: Deck, building: boolean) {
  if (building) return texts.assembling;
  if (status === "planning") return texts.planning;
  if (status === "assembling") return texts.preparing;
  if (status !== "generating") return status === "done" ? panelTexts.done : panelTexts.failed;
  // With 3 of 8 slides succeeded this says 3 and 8. Before any slide row exists the length is 0,
  // so a target of 8 gives 0 and 8.
  return texts.generating(
    slides.filter((slide) => slide.status === "succeeded").length,
    slides.length || target_slide_count,
  );
}

/**
 * Any status other than the three named, such as one not yet begun, is drawn as waiting.
 */
function slideState(status: string) {
  if (status === "succeeded") return { Icon: CircleCheck, look: "text-success", label: panelTexts.done };
  if (status === "failed") return { Icon: CircleAlert, look: "text-danger", label: panelTexts.failed };
  if (status === "generating")
    return { Icon: LoaderCircle, look: "animate-spin text-accent", label: texts.slideGenerating };
  return { Icon: CircleDashed, look: "text-subtle", label: texts.slideWaiting };
}

export function DeckProgress({ deck, building }: { deck: Deck; building: boolean }) {
  const t = useText();
  // While the query loads, or if it fails, the list is empty and the badges are simply left out.
  const files = useQuery(attachmentsQuery(deck.task_id)).data ?? [];
  return (
    <>
      <PanelProgress
        status={t(statusOf(deck, building))}
        percent={deck.progress_percent}
        failed={deck.status === "failed"}
      />
      {files.length > 0 && (
        <div className="flex flex-wrap gap-1.5">
          {files.map(({ id, file_type, role }) => (
            <Badge key={id} variant="secondary" icon={attachmentKindIcon(file_type)}>
              {t(ATTACHMENT_ROLE_LABELS[role] ?? untranslated(role))}
            </Badge>
          ))}
        </div>
      )}
      {!isOver(deck) && (
        <ol className="flex flex-col gap-1.5 text-sm">
          {deck.slides.map(({ id, slide_index, title, status }) => {
            // The icon is hidden from screen readers, so the label beside it has to carry the
            // state in words.
            const { Icon, look, label } = slideState(status);
            return (
              <li key={id} className="flex items-center gap-2">
                <Icon aria-hidden className={`size-4 shrink-0 ${look}`} />
                <span className="text-muted tabular-nums">#{slide_index}</span>
                <span className="min-w-0 flex-1 truncate">{title || "—"}</span>
                <span className="text-muted text-xs">{t(label)}</span>
              </li>
            );
          })}
        </ol>
      )}
    </>
  );
}
