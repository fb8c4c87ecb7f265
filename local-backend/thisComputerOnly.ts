import type { MiddlewareHandler } from "hono";

const isLoopback = (address: string) =>
  ["127.0.0.1", "localhost"].includes(URL.parse(address)?.hostname ?? "");

/**
 * Listening on loopback does not keep out a site that is open in the developer's browser. It could sign in
 * with the demo password or, by pointing its own name at 127.0.0.1, read the outbox.
 */
export const thisComputerOnly: MiddlewareHandler = async (c, next) => {
  const origin = c.req.header("origin");
  if (isLoopback(c.req.url) && (origin === undefined || isLoopback(origin))) return next();
  return c.text("The local backend answers only pages on localhost.", 403);
};
