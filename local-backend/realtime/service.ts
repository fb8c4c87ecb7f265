/*
 * Wires the realtime parts around one shared set of channels. SQL broadcasts and the change log
 * feed it from the database, while each accepted socket gets a connection that adds and removes
 * its own channels.
 */
import { WebSocketServer } from "ws";
import type { HostContext, Service } from "../context.ts";
import { broadcastRoutes } from "./broadcastRoutes.ts";
import { followChangeLog } from "./changeLog.ts";
import { Channels } from "./channel.ts";
import { Connection } from "./connection.ts";
import { relayDatabaseBroadcasts } from "./databaseBroadcasts.ts";
import { deliverChange } from "./deliverChange.ts";

const PROTOCOL_VERSION = "2.0.0";
const MAX_FRAME_BYTES = 1024 * 1024;

/** Table changes and broadcasts over WebSocket. */
export async function startRealtime(context: HostContext): Promise<Service> {
  // A setting that is absent, zero or not a number means no limit.
  const channels = new Channels(
    Number(context.settings.REALTIME_EVENTS_PER_SECOND) || Number.POSITIVE_INFINITY,
  );
  const sockets = new WebSocketServer({ noServer: true, maxPayload: MAX_FRAME_BYTES });

  await relayDatabaseBroadcasts(context.sql, channels);
  const stopFollowing = await followChangeLog(context, {
    onChange: (change) => deliverChange(context.sql, channels, change),
    // Only channels that watch tables can have missed a change. Those that just broadcast carry on
    // undisturbed.
    onGap() {
      for (const channel of channels) {
        if (channel.watches.length > 0) channel.interrupt("Changes may have been missed");
      }
    },
  });

  return {
    routes: broadcastRoutes(context, channels),

    async upgrade(request, socket, head) {
      // Attached before the token check is awaited, since a socket error without a listener would
      // be thrown as an uncaught exception.
      socket.on("error", () => socket.destroy());
      const query = new URL(request.url ?? "", context.url).searchParams;
      const apiKey = query.get("apikey") ?? "";
      if (query.get("vsn") !== PROTOCOL_VERSION) {
        socket.end("HTTP/1.1 400 Bad Request\r\n\r\n");
      } else if (!(await context.tokens.verify(apiKey))) {
        socket.end("HTTP/1.1 401 Unauthorized\r\n\r\n");
      } else {
        // Listening starts in the same callback that hands over the socket, so no message arrives
        // before there is a handler for it.
        sockets.handleUpgrade(request, socket, head, (client) =>
          new Connection(context, channels, client, apiKey).listen(),
        );
      }
    },

    async stop() {
      for (const client of sockets.clients) client.terminate();
      await stopFollowing();
    },
  };
}
