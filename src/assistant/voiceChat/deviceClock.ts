import { serverTime } from "@/core/async/serverClock";

/** The fields from which a spoken answer learns what time it is for the user. */
export function deviceClock() {
  return {
    client_time: serverTime(),
    client_timezone: Intl.DateTimeFormat().resolvedOptions().timeZone,
  };
}
