/*
 * Checks how the client places, watches and lists calls, using the local backend and a real second
 * user. The first two tests replace fetch to produce failures at chosen moments: a lost
 * confirmation while a call is being placed, and a backend that keeps failing while incoming calls
 * are watched. The others change rows directly in the database between reads and check which chat,
 * number, name or translation thread a past call leads to.
 */
import "./device.ts";
import { expect, onTestFinished, test, vi } from "vitest";
import { callHistoryQuery } from "@/calls/dial/api";
import { watchIncomingCalls } from "@/calls/incoming/useCallSignaling";
import { placeCall } from "@/calls/signalling/placeCall";
import { openTranslationThread } from "@/calls/translation/api";
import { queryClient } from "@/core/backend/queryClient";
import { sql } from "../../../local-backend/testing/backend.ts";
import { ring } from "../../../local-backend/testing/features/calls.ts";
import { createDirectChat, createGroupChat } from "../../../local-backend/testing/features/chats.ts";
import { unissuedNumber } from "../../../local-backend/testing/features/numbers.ts";
import { createUser } from "../../../local-backend/testing/users.ts";
import { signIn } from "./signIn.ts";

test("whoever picks up a call whose caller was told that it failed is not left alone in it", async () => {
  const [caller, callee] = [await signIn(), await createUser()];
  const calls = () => sql`select status from active_calls where caller_id = ${caller.id}`;
  // Taken before the spy is installed, because the replacement calls it and would otherwise call
  // itself.
  const { fetch } = globalThis;
  let isAway = false;
  const line = vi.spyOn(globalThis, "fetch").mockImplementation(async (...request) => {
    // Only for the first try to hang up.
    if (isAway) {
      isAway = false;
      throw new TypeError("Failed to fetch");
    }
    const reply = await fetch(...request);
    if (request[1]?.method !== "POST" || !String(request[0]).includes("/active_calls")) return reply;
    // The call is stored by now. The callee answers it before the caller hears of a failure, so
    // the two sides disagree about whether there is a call.
    const answer = { status: "answered" };
    await callee.client.from("active_calls").update(answer).eq("caller_id", caller.id);
    expect(await calls()).toEqual([answer]);
    // Set only after the callee's update and the check. Exactly one following request then fails,
    // so a single attempt to hang up is not enough to end the call.
    isAway = true;
    return Response.json({ code: "PGRST001", message: "The database went away" }, { status: 503 });
  });
  onTestFinished(() => void line.mockRestore());

  const order = { number: callee.zumiNumber, mode: "audio", variant: "normal" } as const;
  const own = { userId: caller.id, number: caller.zumiNumber };
  expect(await placeCall({ ...order, caller: own }, ({ en }) => en)).toBeNull();
  await expect.poll(calls).toEqual([{ status: "ended" }]);
});

test("while the backend fails, no device asks it more often than otherwise whether a call rings", async () => {
  const { id } = await signIn();
  const { fetch, WebSocket } = globalThis;
  let asked = 0;
  const line = vi.spyOn(globalThis, "fetch").mockImplementation(async (...request) => {
    // Recognises the question by its filter on ringing calls. Other requests reach the backend as
    // usual.
    if (!String(request[0]).includes("status=eq.ringing")) return fetch(...request);
    asked++;
    return Response.json({ code: "XX000", message: "The backend is failing" }, { status: 500 });
  });
  // No channel is live either.
  vi.stubGlobal("WebSocket", undefined);
  // Timeouts stay real, while the intervals and the date follow the loop below.
  vi.useFakeTimers({ toFake: ["setInterval", "clearInterval", "Date"] });
  const stop = watchIncomingCalls(id, () => {});
  onTestFinished(() => {
    // Stops the watcher while the fake clock is still in place, since its interval belongs to that
    // clock.
    stop();
    vi.useRealTimers();
    vi.stubGlobal("WebSocket", WebSocket);
    line.mockRestore();
  });

  // Twenty steps of three seconds make one minute. After each step there is a short real pause in
  // which a request can be counted and its failure handled. A step without a request is fine, so
  // the timeout is swallowed.
  for (let second = 0; second < 60; second += 3) {
    const before = asked;
    vi.advanceTimersByTime(3000);
    await vi.waitFor(() => expect(asked).toBeGreaterThan(before), 50).catch(() => {});
  }
  // At most six questions in the minute, or one in ten seconds on average.
  expect(asked).toBeLessThan(7);
});

test("a past call leads to the direct chat with its peer, never to a group that has only the two left", async () => {
  const [ann, ben] = [await signIn(), await createUser()];
  await ring(ann, ben);
  // A group of just these two could be mistaken for their direct chat, which does not exist until
  // later in the test.
  await createGroupChat(ben, [ann]);
  const chatOfCall = async () => (await queryClient.fetchQuery(callHistoryQuery(ann.id)))[0]?.chatId;
  expect(await chatOfCall()).toBeUndefined();

  const direct = await createDirectChat(ann, ben);
  expect(await chatOfCall()).toBe(direct);
});

test("a past call leads to its peer's number of today, and to none that was nobody's or whose holder has blocked the user", async () => {
  const [ann, ben] = [await signIn(), await createUser()];
  await ring(ann, ben);
  const peer = async () => {
    const [past] = await queryClient.fetchQuery(callHistoryQuery(ann.id));
    return [past?.peerNumber, past?.peer?.display_name];
  };
  const number = unissuedNumber();
  // Ben's object keeps the old number, while the database has the new one. The history must follow
  // the database.
  await sql`update users set zumi_number = ${number} where user_id = ${ben.id}`;
  expect(await peer()).toEqual([number, ben.displayName]);

  // Ben's former number, which is a stranger's later on.
  await sql`update active_calls set status = 'ended' where caller_id = ${ann.id}`;
  await ring(ann, ben);
  expect(await peer()).toEqual([null, undefined]);
  // Removes the call that reached nobody, so that the first entry of the history is the call with
  // Ben again.
  await sql`delete from active_calls where caller_id = ${ann.id} and callee_id is null`;

  await sql`insert into user_blocks (blocker_user_id, blocked_user_id) values (${ben.id}, ${ann.id})`;
  // A block hides the number but leaves the name.
  expect(await peer()).toEqual([null, ben.displayName]);
});

test("translated calls with one person share a thread, whatever number that person has by then", async () => {
  const [ann, ben] = [await signIn(), await createUser()];
  const call = await ring(ann, ben, { call_type: "interpreter" });
  const thread = await openTranslationThread(ann.id, ben.id, call, "tongsheng");
  expect(thread).toEqual(expect.any(String));
  // Only the number differs from the first call, so getting the same thread back shows that it is
  // not found by number.
  const later = { ...call, callee_zumi_number: unissuedNumber() };
  expect(await openTranslationThread(ann.id, ben.id, later, "tongsheng")).toBe(thread);
});
