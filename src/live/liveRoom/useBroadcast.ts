import { useEffect, useEffectEvent, useState } from "react";
import { useObservable } from "@/core/async/useObservable";
import { explainFailure } from "@/core/backend/explainFailure";
import { beginConversation } from "@/core/onAir/conversation";
import { NOTHING_SENT } from "@/core/onAir/OwnDevices";
import type { Visit } from "@/core/onAir/visit";
import type { RtcRole } from "@/platform/rtc/port";
import { JOIN_FAILED, LiveRtcClient, type Remote } from "./LiveRtcClient";

export type Broadcast =
  { phase: "visitor" | "connecting" | "live" | "left" } | { phase: "error"; reason: string };

const NOTHING_RECEIVED: Remote = { picture: null, isOnAir: false };

interface BroadcastOptions {
  channel: string;
  /** A visitor has no role until they sign in. */
  role: RtcRole | null;
  visit: Visit;
  hasLeft: boolean;
  /** The host is in another conversation. */
  onGiveWay: () => void;
}

/** Stays in the channel while the component is mounted, and the user wants to. */
export function useBroadcast({ channel, role, visit, hasLeft, onGiveWay }: BroadcastOptions) {
  const [broadcast, setBroadcast] = useState<Broadcast>({ phase: "connecting" });
  const [remote, setRemote] = useState(NOTHING_RECEIVED);
  const [own, setOwn] = useState(NOTHING_SENT);
  const [attempt, setAttempt] = useState(0);
  const giveWay = useEffectEvent(onGiveWay);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new attempt joins the channel again
  useEffect(() => {
    if (!role || hasLeft) return;
    const rtc = new LiveRtcClient();
    const conversation =
      role === "host" &&
      beginConversation({
        byPress: visit.begin(),
        onGiveWay() {
          leave();
          giveWay();
        },
      });
    let isOver = false;

    function leave() {
      isOver = true;
      rtc.leave();
      if (conversation) conversation.end();
    }

    function fail(error?: unknown) {
      if (isOver) return;
      leave();
      setRemote(NOTHING_RECEIVED);
      setOwn(NOTHING_SENT);
      setBroadcast({ phase: "error", reason: error ? explainFailure(error) : JOIN_FAILED });
    }

    async function enter(as: RtcRole) {
      if (conversation) await conversation.settled;
      if (isOver) return;
      await rtc.join(channel, as, {
        onRemote: (received) => !isOver && setRemote(received),
        onLost: fail,
      });
      if (as === "host") {
        visit.arrive(false);
        const sent = rtc.publishLocal(visit);
        sent.subscribe(() => !isOver && setOwn(sent.get()));
      }
      setBroadcast({ phase: "live" });
    }

    enter(role).catch(fail);
    return () => {
      leave();
      setRemote(NOTHING_RECEIVED);
      setOwn(NOTHING_SENT);
      setBroadcast({ phase: "connecting" });
    };
  }, [channel, role, visit, hasLeft, attempt]);

  const outside: Broadcast = { phase: hasLeft ? "left" : "visitor" };
  const { microphone, camera } = useObservable(visit.wishes);
  // The browser may still be asking for leave, and a host who has just gone live must not read that all is switched off.
  const isOpening = broadcast.phase === "live" && own === NOTHING_SENT && (microphone || camera);
  const present: Broadcast = role === "host" && isOpening ? { phase: "connecting" } : broadcast;
  return {
    broadcast: role && !hasLeft ? present : outside,
    /** The host's, also on the host's page. */
    picture: role === "host" ? own.camera : remote.picture,
    own,
    /** The host has a second device in the room, which viewers see or hear whatever is switched off here. */
    isOnAirElsewhere: role === "host" && remote.isOnAir,
    /** After a failure. A device that has slept for some minutes is out of the channel, too. */
    retry() {
      visit.press();
      setAttempt(attempt + 1);
    },
  };
}
