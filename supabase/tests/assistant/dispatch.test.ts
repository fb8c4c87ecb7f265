import { expect, test } from "vitest";
import { visitorClient } from "../../../local-backend/testing/backend.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser } from "../../../local-backend/testing/users.ts";
import type { BackendClient } from "../../functions/_shared/clients.ts";

const dispatch = async (client: BackendClient, message: string, more = {}) =>
  (await callFunction(client, "myai-dispatch", { message, sessionId: null, ...more })).body;

test("a guest's request is ordinary talk, and a user is offered no administrator's card", async () => {
  const { client } = await createUser();
  expect(await dispatch(visitorClient(), "查询余额")).toEqual({
    intent: "unknown.fallback",
    user_text: "查询余额",
  });
  expect(await dispatch(client, "查询余额")).toMatchObject({
    intent: "wallet.balance.query",
    user_text: "查询余额",
  });
  expect(await dispatch(client, "Set the ad click points to 3")).toMatchObject({
    result_type: "inline_error",
  });
});

test("while a video is drafted, the answer follows the task's phase", async () => {
  const { client } = await createUser();
  const taskContext = { status_phase: "reviewing", draft_data: { topic: "a cat", prediction_id: "p1" } };
  expect(await dispatch(client, "redo", { mode: "video_task", taskContext })).toMatchObject({
    next_phase: "generating",
    draft_data_updates: { prediction_id: null },
  });
});
