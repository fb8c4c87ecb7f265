import { useEffect } from "react";
import { startPoll } from "@/core/async/poll";
import { markAbsent, markPresent } from "./api";

const HEARTBEAT_MS = 30_000;

/** Has the viewer counted while the component is mounted and `viewerId` is not null. */
export function usePresence(roomId: string, viewerId: string | null) {
  useEffect(() => {
    if (!viewerId) return;
    let lastBeat: Promise<unknown> = Promise.resolve();
    function beat(id: string) {
      lastBeat = markPresent(roomId, id);
      return lastBeat;
    }
    const stop = startPoll(() => beat(viewerId), HEARTBEAT_MS, { immediate: true });

    return () => {
      stop();
      // A heartbeat that is still under way would bring the row back.
      Promise.allSettled([lastBeat])
        .then(() => markAbsent(roomId, viewerId))
        .catch((error) => console.warn("[live/liveRoom] the viewer is still counted:", error));
    };
  }, [roomId, viewerId]);
}
