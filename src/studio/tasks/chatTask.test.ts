import { expect, test } from "vitest";
import { type ChatTask, currentAfterChange } from "./chatTask";

const at = (minute: number) => `2020-01-01T10:0${minute}:00+00:00`;
const task = (id: string, minute: number, more: Partial<ChatTask> = {}): ChatTask => ({
  id,
  user_id: "user",
  chat_id: "chat",
  task_type: "video",
  status: "drafting",
  current_step: 1,
  total_steps: 6,
  draft_data: {},
  result_url: null,
  result_metadata: null,
  created_at: at(0),
  updated_at: at(minute),
  expires_at: "2999-01-01T00:00:00+00:00",
  completed_at: null,
  ...more,
});

test.each([
  ["an older task does not take its place", task("other", 4), "current"],
  ["an equally new one does", task("other", 5), "row"],
  ["its own update is always taken", task("current", 4), "row"],
  ["closing it clears it", task("current", 6, { status: "cancelled" }), "none"],
  ["so does its expiry", task("current", 6, { expires_at: at(7) }), "none"],
  ["closing another changes nothing", task("other", 6, { status: "completed" }), "current"],
] as const)("the current task: %s", (_name, row, expected) => {
  const current = task("current", 5);
  expect(currentAfterChange(current, row)).toBe({ current, row, none: null }[expected]);
});
