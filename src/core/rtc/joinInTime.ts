import type { RtcClient } from "@/platform/rtc/port";
import { withTimeout } from "../async/withTimeout";

const JOIN_MS = 15_000;

/** A client tries for ever, such as behind a firewall that lets nothing through. Whoever gives up has to leave it. */
export async function joinInTime(client: Pick<RtcClient, "join">, ...room: Parameters<RtcClient["join"]>) {
  if ((await withTimeout(client.join(...room), JOIN_MS, "late")) === "late")
    throw new Error("AGORA_JOIN_TIMEOUT_15s");
}
