import { once } from "node:events";
import { createServer, type Server } from "node:http";

export type Listener = { server: Server; port: number; close(): Promise<void> };

/** A server on loopback, on the preferred port when that is free and on any other when not. */
export async function listen(preferredPort = 0): Promise<Listener> {
  // Longer than any client keeps an idle connection, so that no request meets one that is closing.
  const server = createServer({ keepAliveTimeout: 10 * 60_000 });
  // A request that comes before its handler is never answered, and a reconnecting client would wait on it.
  server.on("connection", (socket) => server.listenerCount("request") === 0 && socket.destroy());
  try {
    await once(server.listen(preferredPort, "127.0.0.1"), "listening");
  } catch (error) {
    if (preferredPort === 0) throw error;
    return listen();
  }
  const address = server.address();
  if (address === null || typeof address === "string") throw new Error("The server has no port.");

  return {
    server,
    port: address.port,
    async close() {
      const closed = once(server.close(), "close");
      server.closeAllConnections();
      await closed;
    },
  };
}
