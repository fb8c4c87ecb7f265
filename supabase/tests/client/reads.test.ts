/*
 * Replaces fetch with one that fails at once or stays silent, and moves a faked clock to see how
 * often and how long the client tries.
 */
import "./device.ts";
import { expect, test, vi } from "vitest";
import { supabase } from "@/core/backend/client";
import { failureCode } from "@/core/backend/failureCode";

test("a read is tried twice, and one without a reply is given up after ten seconds, by a procedure after thirty", async () => {
  await supabase.auth.getSession();
  vi.useFakeTimers();
  const lost = vi.fn<typeof fetch>().mockRejectedValue(new TypeError("Failed to fetch"));
  // Settles only by the abort signal, so the read would hang if the client set no time limit.
  const silent = vi.fn<typeof fetch>(
    (_, init) => new Promise((_resolve, reject) => init?.signal?.addEventListener("abort", reject)),
  );
  for (const [answer, attempts, patience] of [
    [lost, 2, 1000],
    [silent, 1, 10_000],
  ] as const) {
    vi.stubGlobal("fetch", answer);
    const read = supabase
      .from("app_config")
      .select()
      .then(({ error }) => failureCode(error));
    await vi.advanceTimersByTimeAsync(patience);
    expect(await read).toBe("NETWORK_ERROR");
    expect(answer).toHaveBeenCalledTimes(attempts);
  }
  // The silent fetch of the last round is still in place here.
  const standing = supabase.rpc("my_vip_standing").then(({ error }) => failureCode(error));
  await vi.advanceTimersByTimeAsync(30_000);
  expect(await standing).toBe("NETWORK_ERROR");
  vi.useRealTimers();
});
