/*
 * Shows logged abuse events and reviews of numbers in two switchable lists, and lets an operator
 * settle the pending reviews. Both queries start when the tab mounts, so the number of pending
 * reviews can stand on the switch while the abuse list is open. A verdict button decides nothing
 * yet: it opens a note dialog, and confirming that sends the status and the notes through
 * resolveReview.
 */
import { useQuery } from "@tanstack/react-query";
import { ShieldAlert } from "lucide-react";
import { useState } from "react";
import { ROWS_PER_REPLY } from "@/core/backend/rows";
import { Button } from "@/ui/actions/Button";
import { SegmentedControl } from "@/ui/actions/SegmentedControl";
import { Badge } from "@/ui/content/Badge";
import { ListRow } from "@/ui/content/ListRow";
import { DecisionButtons, RefreshButton } from "../panelKit/controls/buttons";
import { DocumentButton } from "../panelKit/controls/DocumentButton";
import { NoteDialog } from "../panelKit/controls/NoteDialog";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { shortId } from "../panelKit/display/figures";
import { RecordCard } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { words } from "../panelKit/texts";
import { useConsoleDate, useConsoleText } from "../panelKit/useConsoleText";
import { type AbuseEvent, abuseEventsQuery, type Review, resolveReview, reviewsQuery } from "./api";
import { riskTexts } from "./texts";

/**
 * The lowest severity drawn in the danger tone: 3 is already danger, 2 is still neutral.
 */
const SERIOUS_FROM = 3;

/**
 * The keys are the statuses that resolveReview is given, and ReviewCard takes the type of its
 * verdict from them, so renaming a key changes what is sent. The labels go on the confirm button
 * of the note dialog, which thus repeats the choice that opened it.
 */
const VERDICT_LABELS = {
  approved: riskTexts.approve,
  rejected: words.reject,
  escalated: riskTexts.escalate,
};

export function NumberRiskTab() {
  const t = useConsoleText();
  const [view, setView] = useState<"abuse" | "reviews">("abuse");
  const events = useQuery(abuseEventsQuery);
  const reviews = useQuery(reviewsQuery);
  // The optional chain reaches through to length, so before the data arrives the result is
  // undefined and the label shows an ellipsis. A loaded list without pending reviews gives 0,
  // which the ?? operator keeps, where || would turn it into the ellipsis.
  const pending = reviews.data?.filter(({ status }) => status === "pending").length ?? "…";

  return (
    <>
      <div className="flex items-center justify-between gap-2">
        <SegmentedControl
          label={t(riskTexts.view)}
          value={view}
          onValueChange={setView}
          options={[
            { value: "abuse", label: t(riskTexts.abuse) },
            { value: "reviews", label: `${t(riskTexts.reviews)} (${pending})` },
          ]}
        />
        <RefreshButton query={events} />
      </div>
      {/* The keys keep one list's rows out of the other. */}
      {view === "abuse" ? (
        <QueryList key="abuse" query={events} newest={ROWS_PER_REPLY} empty={riskTexts.noEvents}>
          {(event) => <AbuseRow key={event.id} event={event} />}
        </QueryList>
      ) : (
        <QueryList key="reviews" cards query={reviews} empty={riskTexts.noReviews}>
          {(review) => <ReviewCard key={review.id} review={review} />}
        </QueryList>
      )}
    </>
  );
}

function AbuseRow({ event }: { event: AbuseEvent }) {
  const date = useConsoleDate();
  // An empty object serialises to {}, and the check below then leaves the line out. Other payloads
  // are shown as raw JSON, cut to one line.
  const payload = JSON.stringify(event.payload);
  return (
    <ListRow
      icon={ShieldAlert}
      tone={event.severity >= SERIOUS_FROM ? "danger" : "neutral"}
      title={event.event_type}
      description={
        <>
          <span className="block">{date(event.created_at, "timestamp")}</span>
          sev {event.severity} · {event.action_taken} · uid {shortId(event.user_id)} · ip {event.ip ?? "-"}
          {payload !== "{}" && (
            <span className="block truncate font-mono text-subtle text-xs">{payload}</span>
          )}
        </>
      }
    />
  );
}

/**
 * The controls hang on the stored status being pending, so a review whose status is escalated
 * offers no further verdict here. The dialog needs both a pending review and a chosen verdict: if
 * a reload brings the review back as decided, the dialog disappears even though the verdict is
 * still set.
 */
function ReviewCard({ review }: { review: Review }) {
  const t = useConsoleText();
  // The verdict that waits for its note; null means that no dialog is open. Rejecting, for
  // example, stores rejected, which picks the confirm label and then becomes the status sent. For
  // escalated the dialog adds a description of its own.
  const [verdict, setVerdict] = useState<keyof typeof VERDICT_LABELS | null>(null);
  // Status and notes arrive together from the dialog, so one request carries both and a verdict is
  // not stored ahead of its note.
  const resolve = useConsoleAction({
    run: ({ status, notes }: { status: string; notes: string }) => resolveReview(review.id, status, notes),
    done: riskTexts.resolved,
    // Clearing the verdict closes the dialog. Done here and not on confirming, it leaves the
    // dialog up and busy while the request runs.
    onDone: () => setVerdict(null),
  });
  const isPending = review.status === "pending";
  // A review may come without a document, and the button for it is then left out.
  const path = review.document?.storage_path;

  return (
    <RecordCard
      title={review.trigger_event}
      description={`uid ${shortId(review.user_id)} · ${review.reason}`}
      aside={<Badge variant={isPending ? "warning" : "secondary"}>{review.status}</Badge>}
      actions={
        isPending && (
          <>
            <Button size="sm" variant="secondary" onClick={() => setVerdict("escalated")}>
              {t(riskTexts.escalate)}
            </Button>
            <DecisionButtons
              busy={resolve.isPending}
              approve={riskTexts.approve}
              onDecide={(approved) => setVerdict(approved ? "approved" : "rejected")}
            />
          </>
        )
      }
    >
      {path && <DocumentButton label={riskTexts.document} path={path} />}
      {review.reviewer_notes && <p className="wrap-anywhere text-sm">📝 {review.reviewer_notes}</p>}
      {isPending && verdict && (
        <NoteDialog
          title={riskTexts.notes}
          description={verdict === "escalated" ? riskTexts.nobodyTold : undefined}
          confirmLabel={VERDICT_LABELS[verdict]}
          busy={resolve.isPending}
          onConfirm={(notes) => resolve.mutate({ status: verdict, notes })}
          onClose={() => setVerdict(null)}
        />
      )}
    </RecordCard>
  );
}
