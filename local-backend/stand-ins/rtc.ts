import type { Sql } from "postgres";
import { RTC_TOKEN_SECONDS, type RtcPort } from "../../supabase/functions/_shared/ports/rtc.ts";
import { record } from "./records.ts";

/** The token holds its lifetime, and the unguessable name of the channel on which the room's browsers meet. */
export function rtcStandIn(sql: Sql): RtcPort {
  return {
    async signToken(request) {
      await record(sql, "rtc", request);
      const [{ secret }] = await sql<[{ secret: string }]>`
        insert into stand_ins.rtc_rooms (room) values (${request.room})
        on conflict (room) do update set room = excluded.room
        returning secret`;
      // This id makes the client load its own stand-in in place of the vendor's SDK.
      return { appId: "stand-in", token: `rtc-stand-in-${secret}.${RTC_TOKEN_SECONDS}` };
    },
  };
}
