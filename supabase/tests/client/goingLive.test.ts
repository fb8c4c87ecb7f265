/*
 * Starts live rooms through the client and checks when it asks the host to confirm. The dialog is
 * a mock whose answers and call count decide both tests: a room running elsewhere calls for a
 * question, while a room left behind by a lost reply does not. The count is shared, so the second
 * test clears it before relying on it.
 */
import "./device.ts";
import { expect, test, vi } from "vitest";
import { supabase } from "@/core/backend/client";
import { createLiveRoom } from "@/core/live/api";
import { confirm } from "@/ui/overlays/confirm";
import { openLiveRoom } from "../../../local-backend/testing/features/live.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

vi.mock("@/ui/overlays/confirm", () => ({ confirm: vi.fn() }));

test("going live ends a broadcast on another device only if its host says so", async () => {
  const host = await createUser();
  const other = await openLiveRoom(host);
  await supabase.auth.setSession(host.session);
  const goLive = () => createLiveRoom(host.id, { title: "Second", language: "en" }, () => true);
  const running = async () => {
    const rooms = supabase.from("live_rooms").select("id").match({ host_user_id: host.id, status: "live" });
    return (await rooms.throwOnError()).data.map(({ id }) => id);
  };

  // The answers are used up in order. The first `goLive` gets false, rejects and leaves the other
  // room running; the second gets true and its room replaces the other.
  vi.mocked(confirm).mockResolvedValueOnce(false).mockResolvedValueOnce(true);
  await expect(goLive()).rejects.toThrow();
  expect(await running()).toEqual([other.id]);
  const second = await goLive();
  expect(await running()).toEqual([second]);

  // Nothing is live after this, so the next start has no reason to ask and the count stays at 2.
  await supabase.from("live_rooms").update({ status: "ended" }).eq("id", second).throwOnError();
  await goLive();
  expect(confirm).toHaveBeenCalledTimes(2);
});

test("whoever goes live again after a lost reply is not asked about the room that nobody entered", async () => {
  const host = await createUser();
  await supabase.auth.setSession(host.session);
  const goLive = () => createLiveRoom(host.id, { title: "Mine", language: "en" }, () => true);
  // Taken before the spy is set, or the mock would call itself without end.
  const send = fetch;
  // The request is really sent and the reply to a POST is dropped afterwards, so the backend may
  // have done the work although the client sees a failure.
  const line = vi.spyOn(globalThis, "fetch").mockImplementation(async (input, init) => {
    const reply = await send(input, init);
    if (init?.method === "POST") throw new TypeError("Failed to fetch");
    return reply;
  });
  await expect(goLive()).rejects.toThrow();
  line.mockRestore();

  vi.mocked(confirm).mockClear();
  await goLive();
  expect(confirm).not.toHaveBeenCalled();
  // The room of the call before is live and its reply arrived, so this time the host is asked. The
  // mock has no answer left and gives undefined, which counts as a refusal.
  await expect(goLive()).rejects.toThrow();
  expect(confirm).toHaveBeenCalledOnce();
});
