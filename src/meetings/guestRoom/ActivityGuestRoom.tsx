/*
 * Takes a visitor through the stay in a room: waiting, joining, watching, and the card at the end.
 * `ActivityGuestRoom` chooses between attending and the closing cards by the session's status and
 * its own `hasLeft`. `Attending` turns the state from `useAttendance` into a view, and `LiveView`
 * shows the stay once it is live. The status comes in as a prop, so a session that ends closes the
 * room without a click.
 */
import { Flag, LogOut, Mic, RotateCw, TriangleAlert } from "lucide-react";
import { useState } from "react";
import { useObservable } from "@/core/async/useObservable";
import { signInPath } from "@/core/auth/signInPath";
import { CallControl } from "@/core/callScreen/CallControl";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { useIsLeaving } from "@/core/navigation/useIsLeaving";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { ActivityStateCard } from "../room/ActivityStateCard";
import { explainJoinFailure } from "../room/explainJoinFailure";
import { ControlBar, RoomBar, RoomFrame } from "../room/RoomFrame";
import type { RoomStay } from "../room/RoomStay";
import { texts as roomTexts } from "../room/texts";
import { useAttendance } from "../room/useAttendance";
import { VideoGrid, VideoTile } from "../room/VideoGrid";
import { type ActivitySession, isOver } from "../session/session";
import { sessionTexts } from "../session/texts";
import { GuestMeetingUpsellModal } from "./GuestMeetingUpsellModal";
import { textRule, texts } from "./texts";

interface GuestRoomProps {
  /**
   * Only these fields are needed, so a caller can pass any session object that has them.
   */
  session: Pick<ActivitySession, "id" | "title" | "status" | "scheduled_at" | "vendor_room_id">;
  nickname: string;
  onLeave: () => void;
}

export function ActivityGuestRoom(props: GuestRoomProps) {
  const t = useText(textRule);
  // Kept here because hanging up unmounts `Attending`, and state held there would be lost with it.
  const [hasLeft, setHasLeft] = useState(false);
  const goesOn = !isOver(props.session.status);
  if (!hasLeft && goesOn) return <Attending {...props} onHangUp={() => setHasLeft(true)} />;
  // A called-off session gets a plain card with a way back, not the offer below.
  if (props.session.status === "cancelled") {
    return (
      <ActivityStateCard icon={Flag} title={t(sessionTexts.ended)} body={t(roomTexts.calledOff)}>
        <Button variant="secondary" onClick={props.onLeave}>
          {t(roomTexts.back)}
        </Button>
      </ActivityStateCard>
    );
  }
  // Reached after hanging up or when the session has ended. Only while it goes on is there a way
  // to return, which resets `hasLeft` and mounts a new `Attending`.
  return (
    <ActivityStateCard icon={Flag} title={t(goesOn ? roomTexts.leaving : sessionTexts.ended)}>
      <GuestMeetingUpsellModal
        onClose={props.onLeave}
        onReturn={goesOn ? () => setHasLeft(false) : undefined}
      />
    </ActivityStateCard>
  );
}

/**
 * The two exits differ: `onHangUp` leads from the live view to the closing card, while `onLeave`,
 * used by the waiting and failure cards, skips that card.
 */
function Attending({ session, nickname, onLeave, onHangUp }: GuestRoomProps & { onHangUp: () => void }) {
  const t = useText(textRule);
  const formatDate = useFormatDate(textRule);
  const [state, attendance] = useAttendance(session, { userId: null, nickname });

  // This hook call comes after the others and before any return, so the hooks run in the same
  // order on each render. A new one belongs above this line.
  if (useIsLeaving()) return <ActivityStateCard title={t(roomTexts.leaving)} />;
  if (state.phase === "live") return <LiveView title={session.title} stay={state.stay} onLeave={onHangUp} />;
  // Both phases share one card, and `explainJoinFailure` finds the words from the state. The
  // visitor can sign in, try again or go back.
  if (state.phase === "error" || state.phase === "capacity") {
    return (
      <ActivityStateCard
        icon={TriangleAlert}
        tone="warning"
        title={t(roomTexts.cannotJoin)}
        body={explainJoinFailure(state)}
      >
        <ButtonLink to={signInPath()}>{t(texts.signIn)}</ButtonLink>
        <Button variant="soft" icon={RotateCw} onClick={() => attendance.retry()}>
          {t(roomTexts.retry)}
        </Button>
        <Button variant="secondary" onClick={onLeave}>
          {t(roomTexts.back)}
        </Button>
      </ActivityStateCard>
    );
  }
  // What remains is the time before the stay is live. Before the start the card shows the planned
  // time; once the polled status turns "live" it says that joining is under way and drops the
  // time.
  const isLive = session.status === "live";
  return (
    <ActivityStateCard
      title={t(isLive ? roomTexts.joining : texts.notStarted)}
      body={isLive ? undefined : formatDate(session.scheduled_at, "yearDayTime")}
    >
      <Button variant="ghost" onClick={onLeave}>
        {t(roomTexts.cancel)}
      </Button>
    </ActivityStateCard>
  );
}

function LiveView({ title, stay, onLeave }: { title: string; stay: RoomStay; onLeave: () => void }) {
  const t = useText(textRule);
  // Peers who publish nothing get no tile and aren't counted: with five peers of whom two publish,
  // the bar shows 2. With none, a line of text fills the grid.
  const onAir = useObservable(stay.view).peers.filter((peer) => peer.hasPublished);
  return (
    <RoomFrame>
      <RoomBar
        t={t}
        title={title || t(sessionTexts.meeting)}
        headCount={String(onAir.length)}
        onLeave={onLeave}
      >
        <ButtonLink to={signInPath()} variant="secondary" size="sm" icon={Mic}>
          {t(texts.speak)}
        </ButtonLink>
      </RoomBar>
      <VideoGrid>
        {onAir.map((peer) => (
          <VideoTile key={peer.uid} video={peer.video} />
        ))}
        {onAir.length === 0 && <li className="place-self-center text-muted">{t(texts.nobodyOnAir)}</li>}
      </VideoGrid>
      <ControlBar>
        <CallControl compact icon={LogOut} look="danger" caption={t(roomTexts.leave)} onClick={onLeave} />
      </ControlBar>
    </RoomFrame>
  );
}
