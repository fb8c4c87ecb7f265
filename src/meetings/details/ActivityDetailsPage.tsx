/*
 * Shows one scheduled meeting to a signed-in user: its number, password and invitation link, plus
 * the step open to them now. Control passes through three components: the page settles who is
 * looking, the next one loads the session, and the last draws it. Whether the viewer is the host
 * is worked out once, after loading, and decides between the plain details and the host's extras,
 * such as the knowledge tab, the invitations and calling off.
 */
import { useQuery } from "@tanstack/react-query";
import { CircleHelp } from "lucide-react";
import { useState } from "react";
import { useParams } from "react-router";
import { useAuthReady } from "@/core/auth/session";
import { ToSignIn } from "@/core/auth/ToSignIn";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { goOnAir } from "@/core/onAir/visit";
import { DEFAULT_TITLES } from "@/messaging/cards/notices/invitation";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { SegmentedControl } from "@/ui/actions/SegmentedControl";
import { ListGroup } from "@/ui/content/ListRow";
import { EmptyState } from "@/ui/frame/EmptyState";
import { LoadingState } from "@/ui/frame/LoadingState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { ActivityKnowledgeTab } from "../knowledge/ActivityKnowledgeTab";
import { ActivityStatusBadge } from "../session/ActivityStatusBadge";
import { sessionQuery } from "../session/api";
import { formatMeetingNumber } from "../session/meetingNumber";
import { inviteLink, roomPath } from "../session/paths";
import { type ActivitySession, isOver, isUpcoming } from "../session/session";
import { sessionTexts } from "../session/texts";
import { CallOffButton } from "./CallOffButton";
import { CopyField } from "./CopyField";
import { InviteActions } from "./InviteActions";
import { nextStep } from "./nextStep";
import { textRule, texts } from "./texts";

/**
 * In milliseconds, so an upcoming meeting is read again every five seconds.
 */
const DETAILS_POLL_MS = 5000;
/**
 * Shared by the loaded page and the frame around the query's other states, so the layout and the
 * way back stay the same when the data arrives.
 */
const FRAME = { alwaysBackTo: "/home/messages", width: "narrow" } as const;

export default function ActivityDetailsPage() {
  const { isReady, user } = useAuthReady();
  // Until the session check is done, a missing user does not yet mean signed out, and the sign-in
  // prompt would appear too early.
  if (!isReady) return <LoadingState />;
  return user ? <SessionPage userId={user.id} /> : <ToSignIn />;
}

/**
 * Mounted only once there is a user, so the session is not queried for a visitor who is signed
 * out.
 */
function SessionPage({ userId }: { userId: string }) {
  const t = useText(textRule);
  const { sessionId = "" } = useParams();
  const query = useQuery({
    ...sessionQuery(sessionId),
    // Polling depends on the latest data: none before the first answer arrives, then every five
    // seconds while the meeting is upcoming, so that a change of status shows without a reload.
    // Once the status is no longer upcoming, it stops.
    refetchInterval: ({ state: { data } }) => (data && isUpcoming(data.status) ? DETAILS_POLL_MS : false),
  });
  // Offered when no session is found, where there is nothing else on the page to act on.
  const wayHome = (
    <ButtonLink to="/home" variant="secondary">
      {t(texts.backHome)}
    </ButtonLink>
  );
  return (
    <QueryView
      query={query}
      frame={(state) => (
        <Page {...FRAME} title={t(sessionTexts.meeting)}>
          {state}
        </Page>
      )}
      empty={<EmptyState icon={CircleHelp} title={t(sessionTexts.notFound)} action={wayHome} />}
    >
      {(session) => <Details session={session} isHost={session.host_id === userId} />}
    </QueryView>
  );
}

/**
 * Host tools depend on status too: invitations stay until the meeting is over, while calling off
 * is possible only as long as it is upcoming.
 */
function Details({ session, isHost }: { session: ActivitySession; isHost: boolean }) {
  const t = useText(textRule);
  const formatDate = useFormatDate(textRule);
  const [tab, setTab] = useState<"details" | "kb">("details");
  // An empty title falls back to the default as well as a missing one, and the result is also what
  // the invitations carry.
  const title = session.title || t(DEFAULT_TITLES.meeting);
  // Can be empty, in which case the page has no footer. A step that opens the room becomes a link,
  // which also calls goOnAir on a click; any other step is just a line of text.
  const step = nextStep(session.status, isHost);
  // The const assertion keeps the values as literals, so that they match the type of the tab
  // state.
  const tabs = [
    { value: "details", label: t(texts.details) },
    { value: "kb", label: `📚 ${t(texts.knowledge)}` },
  ] as const;

  // The tab switch is drawn for the host alone, and the body checks isHost again before showing
  // the knowledge tab, so a guest gets the details whatever the tab state holds.
  return (
    <Page
      {...FRAME}
      title={title}
      subtitle={
        <span className="mt-0.5 flex items-center gap-2">
          <ActivityStatusBadge status={session.status} />
          {formatDate(session.scheduled_at, "yearDayTime")}
        </span>
      }
      toolbar={isHost && <SegmentedControl label={title} value={tab} onValueChange={setTab} options={tabs} />}
      footer={
        step &&
        (step.opensRoom ? (
          <ButtonLink
            to={roomPath(session.id)}
            size="lg"
            variant={isHost ? "danger" : "primary"}
            onClick={() => goOnAir(session.id)}
          >
            {t(step.label)}
          </ButtonLink>
        ) : (
          <p className="rounded-control bg-fill py-3.5 text-center font-medium text-muted">{t(step.label)}</p>
        ))
      }
    >
      {isHost && tab === "kb" ? (
        <ActivityKnowledgeTab sessionId={session.id} />
      ) : (
        <>
          <ListGroup>
            <CopyField
              large
              mono
              label={t(texts.meetingNumber)}
              value={session.meeting_number}
              display={formatMeetingNumber(session.meeting_number)}
            />
            <CopyField mono label={t(texts.password)} value={session.meeting_password} />
            <CopyField label={t(texts.inviteLink)} value={inviteLink(session.id)} />
          </ListGroup>
          {isHost && !isOver(session.status) && <InviteActions session={session} title={title} />}
          {isHost && isUpcoming(session.status) && <CallOffButton sessionId={session.id} />}
        </>
      )}
    </Page>
  );
}
