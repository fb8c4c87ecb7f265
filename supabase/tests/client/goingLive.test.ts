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
  const goLive = () => createLiveRoom(host.id, { title: "Second", language: "en" });
  const running = async () => {
    const rooms = supabase.from("live_rooms").select("id").match({ host_user_id: host.id, status: "live" });
    return (await rooms.throwOnError()).data.map(({ id }) => id);
  };

  vi.mocked(confirm).mockResolvedValueOnce(false).mockResolvedValueOnce(true);
  await expect(goLive()).rejects.toThrow();
  expect(await running()).toEqual([other.id]);
  const second = await goLive();
  expect(await running()).toEqual([second]);

  await supabase.from("live_rooms").update({ status: "ended" }).eq("id", second).throwOnError();
  await goLive();
  expect(confirm).toHaveBeenCalledTimes(2);
});
