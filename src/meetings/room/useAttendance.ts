import { useEffect, useState } from "react";
import { useObservable } from "@/core/async/useObservable";
import { useIsLeaving } from "@/core/navigation/useIsLeaving";
import { useVisit } from "@/core/onAir/visit";
import type { SessionStatus } from "../session/session";
import { Attendance } from "./Attendance";
import type { Attendee } from "./api";
import { RoomStay } from "./RoomStay";

/** Attends the session while the component is mounted. Only the status may change between renders. */
export function useAttendance({ id, status }: { id: string; status: SessionStatus }, attendee: Attendee) {
  const visit = useVisit(id);
  const [attendance] = useState(
    () =>
      new Attendance((takesOver) => new RoomStay(id, attendee, visit, takesOver), {
        limitsJoin: attendee.userId !== null,
      }),
  );
  const isLeaving = useIsLeaving();
  useEffect(() => {
    if (isLeaving) attendance.leave();
    else attendance.follow(status);
  }, [attendance, status, isLeaving]);
  useEffect(() => () => attendance.leave(), [attendance]);
  return [useObservable(attendance.state), attendance, visit] as const;
}
