/*
 * Builds the row of a ringing call between two test users and inserts it through the caller's own
 * client.
 */
import type { TestUser } from "../users.ts";

/**
 * Sorting gives a pair one channel whoever calls: numbers 20 and 10 make "zumichat1020" in both
 * directions.
 */
export function ringingRow(caller: TestUser, callee: TestUser) {
  return {
    caller_id: caller.id,
    caller_zumi_number: caller.zumiNumber,
    callee_zumi_number: callee.zumiNumber,
    channel_name: `zumichat${[caller.zumiNumber, callee.zumiNumber].sort().join("")}`,
    call_mode: "audio",
    status: "ringing",
  };
}

/** Makes the callee's app ring, without a browser on the caller's side. */
export async function ring(caller: TestUser, callee: TestUser, kind: { call_type?: string } = {}) {
  const { data, error } = await caller.client
    .from("active_calls")
    .insert({ ...ringingRow(caller, callee), ...kind })
    .select()
    .single();
  if (error) throw error;
  return data;
}
