/*
 * Ties one Attendance to the life of a component. The session's status and vendor room are passed
 * on to it by effects as they change, and its observable state comes back to the component for
 * rendering. Leaving the page or unmounting ends the attendance.
 */
import { useEffect, useState } from "react";
import { useObservable } from "@/core/async/useObservable";
import { useIsLeaving } from "@/core/navigation/useIsLeaving";
import { useVisit } from "@/core/onAir/visit";
import type { SessionStatus } from "../session/session";
import { Attendance } from "./Attendance";
import type { Attendee } from "./api";
import { type AttendedSession, RoomStay } from "./RoomStay";

interface FollowedSession extends AttendedSession {
  status: SessionStatus;
  vendor_room_id: string | null;
}

/** Attends the session while the component is mounted. Its id must not change between renders. */
export function useAttendance(session: FollowedSession, attendee: Attendee) {
  const { status, vendor_room_id } = session;
  const visit = useVisit(session.id);
  // Created once, by the first render. Later session, attendee or visit values don't reach
  // RoomStay through this closure, which is why the id must stay the same.
  const [attendance] = useState(() => {
    const created = new Attendance((takesOver) => new RoomStay(session, attendee, visit, takesOver), {
      limitsJoin: attendee.userId !== null,
    });
    created.state.subscribe(() => created.state.get().phase === "elsewhere" && visit.leave());
    return created;
  });
  const isLeaving = useIsLeaving();
  // Leaving wins over the status: a status that changes while the user is on the way out must not
  // start following again.
  useEffect(() => {
    if (isLeaving) attendance.leave();
    else attendance.follow(status);
  }, [attendance, status, isLeaving]);
  useEffect(() => attendance.followRoom(vendor_room_id), [attendance, vendor_room_id]);
  useEffect(() => () => attendance.leave(), [attendance]);
  return [useObservable(attendance.state), attendance, visit] as const;
}
