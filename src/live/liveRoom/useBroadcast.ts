import { useEffect, useState } from "react";
import { explainFailure } from "@/core/backend/explainFailure";
import type { RtcRole, VideoTrack } from "@/platform/rtc/port";
import { LiveRtcClient } from "./LiveRtcClient";

export type Broadcast =
  | { phase: "visitor" | "connecting" | "left" }
  | { phase: "live"; rtc: LiveRtcClient }
  | { phase: "error"; reason: string };

const VISITOR: Broadcast = { phase: "visitor" };
const CONNECTING: Broadcast = { phase: "connecting" };
const LEFT: Broadcast = { phase: "left" };
const JOIN_FAILED = "加入直播失败";

/**
 * Stays in the channel while the component is mounted, and the user wants to. A visitor has no role there until they sign
 * in. The picture is the host's, also on the host's page.
 */
export function useBroadcast(channel: string, role: RtcRole | null, hasLeft: boolean) {
  const [broadcast, setBroadcast] = useState(CONNECTING);
  const [picture, setPicture] = useState<VideoTrack | null>(null);

  useEffect(() => {
    if (!role || hasLeft) return;
    const rtc = new LiveRtcClient();
    let isOver = false;

    function leave() {
      isOver = true;
      rtc.leave();
    }

    function fail(error?: unknown) {
      if (isOver) return;
      leave();
      setPicture(null);
      setBroadcast({ phase: "error", reason: error ? explainFailure(error) : JOIN_FAILED });
    }

    const enter = async () => {
      const show = (track: VideoTrack | null) => !isOver && setPicture(track);
      await rtc.join(channel, role, {
        onRemoteVideo: (track) => role === "audience" && show(track),
        onLost: fail,
      });
      if (role === "host") show(await rtc.publishLocal());
      if (!isOver) setBroadcast({ phase: "live", rtc });
    };

    enter().catch(fail);
    return () => {
      leave();
      setPicture(null);
      setBroadcast(CONNECTING);
    };
  }, [channel, role, hasLeft]);

  if (hasLeft) return { broadcast: LEFT, picture };
  return { broadcast: role ? broadcast : VISITOR, picture };
}
