import {
  Ban,
  CalendarClock,
  Flag,
  MonitorSmartphone,
  Pause,
  PhoneCall,
  RotateCw,
  TriangleAlert,
  Video,
} from "lucide-react";
import { useState } from "react";
import { serverNow } from "@/core/async/serverClock";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { useObservable } from "@/core/async/useObservable";
import { explainFailure } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import { useFormatDate } from "@/core/format/useFormatDate";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { useIsLeaving } from "@/core/navigation/useIsLeaving";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { type ActivitySession, isOver } from "../session/session";
import { sessionRefusals, sessionTexts } from "../session/texts";
import { ActivityStateCard } from "./ActivityStateCard";
import { endSession, startSession } from "./api";
import { explainJoinFailure } from "./explainJoinFailure";
import { MemberLiveView } from "./MemberLiveView";
import { textRule, texts } from "./texts";
import { UnreadSession } from "./UnreadSession";
import { refreshSession, useActivitySession } from "./useActivitySession";
import { useAttendance } from "./useAttendance";

interface RoomProps {
  userId: string;
  onLeave: () => void;
}

export function ActivityMemberRoom({ sessionId, ...props }: RoomProps & { sessionId: string }) {
  const query = useActivitySession(sessionId);
  if (query.data) return <Room session={query.data} {...props} />;
  return <UnreadSession query={query} onLeave={props.onLeave} wayOut={<HomeLink />} />;
}

function HomeLink() {
  const t = useText(textRule);
  return (
    <ButtonLink to="/home" replace variant="secondary">
      {t(texts.backHome)}
    </ButtonLink>
  );
}

function Room({ session, userId, onLeave }: RoomProps & { session: ActivitySession }) {
  const t = useText(textRule);
  const formatDate = useFormatDate(textRule);
  const [state, attendance, visit] = useAttendance(session, { userId });
  const wishes = useObservable(visit.wishes);
  const isLeaving = useIsLeaving();
  const [isTrial, setIsTrial] = useState(false);
  const end = useExclusiveMutation({
    mutationFn: endSession,
    onSuccess() {
      void refreshSession(session.id);
      onLeave();
    },
  });
  const leaveButton = (label: Text) => (
    <Button variant="secondary" onClick={onLeave}>
      {t(label)}
    </Button>
  );

  function start() {
    visit.goOnAir();
    void attendance.start(async () => {
      await startSession(session.id);
      await refreshSession(session.id);
    });
  }

  const endSessionNow = (keeps_plan: boolean) => end.mutate({ session_id: session.id, keeps_plan });

  /** Off the air first: the reply may be long in coming, or never come. */
  function endForAll() {
    const isAlone = state.phase === "live" && state.stay.view.get().peers.length === 0;
    visit.leave();
    attendance.leave();
    if (!isAlone || serverNow() >= Date.parse(session.scheduled_at)) return endSessionNow(false);
    // Those who are invited would find a class that was only tried out ended for good. So the plan stays, whether or not
    // the host answers.
    setIsTrial(true);
    endSession({ session_id: session.id, keeps_plan: true }).catch(() => {});
  }

  function goOn() {
    end.reset();
    visit.press();
    attendance.follow(session.status);
  }

  function retry() {
    void refreshSession(session.id);
    visit.press();
    attendance.retry();
  }

  function joinHere() {
    visit.press();
    attendance.takeOver();
  }

  if (isOver(session.status)) {
    return (
      <ActivityStateCard
        icon={Flag}
        title={t(sessionTexts.ended)}
        body={t(session.status === "cancelled" ? texts.calledOff : texts.replaySoon)}
        onLeave={onLeave}
      >
        <HomeLink />
      </ActivityStateCard>
    );
  }

  if (isLeaving) return <ActivityStateCard title={t(texts.leaving)} />;
  if (end.isPending) return <ActivityStateCard title={t(texts.ending)} />;
  if (isTrial) {
    return (
      <ActivityStateCard
        icon={CalendarClock}
        title={t(texts.plannedFor(formatDate(session.scheduled_at, "yearDayTime")))}
        body={end.error ? explainFailure(end.error) : t(texts.keepOrEnd)}
      >
        <Button onClick={() => endSessionNow(true)}>{t(texts.keepPlan)}</Button>
        <Button variant="danger" onClick={() => endSessionNow(false)}>
          {t(texts.endForGood)}
        </Button>
      </ActivityStateCard>
    );
  }
  if (end.error) {
    return (
      <ActivityStateCard
        icon={TriangleAlert}
        tone="warning"
        title={t(texts.endFailed)}
        body={explainFailure(end.error)}
        onLeave={onLeave}
      >
        <Button variant="danger" onClick={endForAll}>
          {t(texts.end)}
        </Button>
        <Button variant="secondary" onClick={goOn}>
          {t(texts.goOn)}
        </Button>
      </ActivityStateCard>
    );
  }

  switch (state.phase) {
    case "live":
      return (
        <MemberLiveView
          session={session}
          stay={state.stay}
          visit={visit}
          grant={state.grant}
          onLeave={onLeave}
          onEnd={endForAll}
        />
      );
    case "starting":
    case "joining":
    case "joining_slow":
      return (
        <ActivityStateCard title={t(texts[state.phase])} onLeave={onLeave}>
          {state.phase === "joining_slow" && leaveButton(texts.cancel)}
        </ActivityStateCard>
      );
    case "capacity":
      return (
        <ActivityStateCard
          icon={Ban}
          tone="danger"
          title={t(sessionRefusals.CAPACITY_EXCEEDED)}
          body={t(texts.reachedCapacity(session.max_audience))}
          onLeave={onLeave}
        >
          {leaveButton(texts.back)}
        </ActivityStateCard>
      );
    case "elsewhere": {
      const isTalking = failureCode(state.cause) === "IN_CONVERSATION";
      return (
        <ActivityStateCard
          icon={isTalking ? PhoneCall : MonitorSmartphone}
          title={t(isTalking ? texts.inConversation : texts.elsewhere)}
          body={t(isTalking ? texts.otherEnds : texts.otherLeaves)}
          onLeave={onLeave}
        >
          <Button onClick={joinHere}>{t(texts.joinHere)}</Button>
          {leaveButton(texts.back)}
        </ActivityStateCard>
      );
    }
    case "error":
      return (
        <ActivityStateCard
          icon={TriangleAlert}
          tone="warning"
          title={t(texts.cannotJoin)}
          body={`${explainJoinFailure(state)}\n[${state.code}]`}
          onLeave={onLeave}
        >
          <Button icon={RotateCw} onClick={retry}>
            {t(texts.retry)}
          </Button>
        </ActivityStateCard>
      );
  }

  if (session.status === "live") return <ActivityStateCard title={t(texts.joining)} onLeave={onLeave} />;
  if (session.status === "paused") {
    return (
      <ActivityStateCard
        icon={Pause}
        tone="warning"
        title={t(texts.paused)}
        body={t(texts.waitingForResume)}
        onLeave={onLeave}
      >
        {leaveButton(texts.back)}
      </ActivityStateCard>
    );
  }
  if (session.host_id !== userId) {
    const isOnAir = wishes.camera && session.session_type !== "livestream";
    return (
      <ActivityStateCard
        title={t(texts.notStarted)}
        body={`${formatDate(session.scheduled_at, "yearDayTime")}\n${t(isOnAir ? texts.joinsOnAir : texts.joinsByItself)}`}
        onLeave={onLeave}
      >
        {leaveButton(texts.back)}
      </ActivityStateCard>
    );
  }
  return (
    <ActivityStateCard
      icon={Video}
      title={session.title || t(sessionTexts.newMeeting)}
      body={`${t(texts.readyToStart)} · ${session.vendor_audio_video}`}
      onLeave={onLeave}
    >
      <Button variant="brand" size="lg" onClick={start}>
        {t(texts.start)}
      </Button>
    </ActivityStateCard>
  );
}
