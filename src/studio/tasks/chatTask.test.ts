import { expect, test } from "vitest";
import { type ChatTask, currentAfterChange } from "./chatTask";

const at = (minute: number) => `2020-01-01T10:0${minute}:00+00:00`;
const task = (id: string, created: number, more: Partial<ChatTask> = {}): ChatTask => ({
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
  created_at: at(created),
  updated_at: at(9),
  expires_at: "2999-01-01T00:00:00+00:00",
  completed_at: null,
  ...more,
});

test.each([
  ["one that begins takes its place", "INSERT", task("other", 6), "row"],
  ["not so the late news of an older one", "INSERT", task("other", 4), "current"],
  ["nor whatever becomes of another", "UPDATE", task("other", 6, { status: "review" }), "current"],
  ["its own update is always taken", "UPDATE", task("current", 5), "row"],
  ["closing it clears it", "UPDATE", task("current", 5, { status: "cancelled" }), "none"],
  ["and setting it aside", "UPDATE", task("current", 5, { draft_data: { set_aside: true } }), "none"],
  ["so does its expiry", "UPDATE", task("current", 5, { expires_at: at(7) }), "none"],
] as const)("the current task: %s", (_name, event, row, expected) => {
  const current = task("current", 5);
  expect(currentAfterChange(current, row, event === "INSERT")).toBe({ current, row, none: null }[expected]);
  expect(currentAfterChange(null, row, false)).toBe(expected === "none" ? null : row);
});
