/*
 * Drives followPeers with a fake client and checks the order of the uids in its last report.
 */
import { expect, test, vi } from "vitest";
import type { RemoteUser } from "@/platform/rtc/port";
import { followPeers } from "./peers";

test("a host who comes back behind an audience is seen before it", async () => {
  const client = { on: vi.fn(), subscribe: vi.fn(async () => {}) };
  const seen = vi.fn();
  followPeers(client, (peers) => seen(peers.map(({ uid }) => uid).join()));
  // Calls the handler that followPeers registered for the event and hands back its result, so that
  // the async publishing can be awaited.
  const tell = (event: string, user: RemoteUser, kind?: string) =>
    client.on.mock.calls.find(([name]) => name === event)?.[1](user, kind);
  const connect = (uid: string) => ({ uid, hasAudio: false, hasVideo: false });

  const host = connect("host");
  tell("user-joined", host);
  await tell("user-published", host, "video");
  for (const uid of ["ann", "ben"]) tell("user-joined", connect(uid));
  // Leaving takes the host out of the users but not out of the publishers. The new connection is
  // therefore added after ann and ben, yet still sorts before them without publishing again.
  tell("user-left", host);
  tell("user-joined", connect("host"));
  expect(seen).toHaveBeenLastCalledWith("host,ann,ben");
});
