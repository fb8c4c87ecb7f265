import { createStandInEngine } from "@/platform/rtc/standIn/engine";
import { signalSchema } from "@/platform/rtc/standIn/signals";
import { onBroadcast } from "../realtime/feeds";
import { broadcast, subscribe } from "../realtime/subscribe";
import { askForTap } from "./askForTap";

/** Signals over a public broadcast channel, so that a guest without a session can take part. */
export const standInEngine = createStandInEngine(
  (name, { onSignal, onLive }) => ({
    close: subscribe(name, { feeds: [onBroadcast("signal", signalSchema, onSignal)], onSync: onLive }),
    send: (signal) => void broadcast(name, "signal", signal),
  }),
  askForTap,
);
