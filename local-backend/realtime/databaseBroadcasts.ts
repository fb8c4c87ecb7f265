import type { Sql } from "postgres";
import { broadcastMessage } from "./broadcastRoutes.ts";
import { broadcast, type Channels } from "./channel.ts";

/** Passes on what SQL sends with `realtime.send`. Resolves once it listens. */
export async function relayDatabaseBroadcasts(sql: Sql, channels: Channels) {
  await sql.listen(
    "realtime_send",
    (text) => {
      const message = broadcastMessage.safeParse(JSON.parse(text)).data;
      // Beyond the limit it vanishes.
      if (message && !channels.broadcasts.isSpent())
        broadcast(channels, { name: message.topic, private: message.private }, message);
    },
    // Also after a lost connection. Whoever joins again reads again.
    () => {
      for (const channel of channels)
        if (channel.room.private) channel.interrupt("Broadcasts may have been missed");
    },
  );
}
