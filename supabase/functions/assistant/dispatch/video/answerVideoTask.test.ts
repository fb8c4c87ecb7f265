import { expect, test } from "vitest";
import { answerVideoTask } from "./answerVideoTask.ts";

const DRAFT = { topic: "a cat", creative_brief: "a cat" };

test("a description becomes the topic, and settings never do", () => {
  expect(answerVideoTask("横屏，8 秒，不要配音")).toMatchObject({ next_phase: "discovering" });
  expect(answerVideoTask("一只猫在海边散步，横屏，8 秒，不要配音").draft_data_updates).toEqual({
    topic: "一只猫在海边散步",
    creative_brief: "一只猫在海边散步",
    subject: "一只猫",
    subjects: ["一只猫"],
    scene: "海边",
    scene_keywords: ["海边"],
    aspect_ratio: "16:9",
    duration: 10,
    requested_duration: 8,
    voiceover_needed: false,
  });
  expect(answerVideoTask("It wears a hat, anime style", "planning", DRAFT).draft_data_updates).toEqual({
    creative_brief: "a cat\nIt wears a hat",
    style_keywords: ["anime"],
  });
  expect(answerVideoTask("对，就这样", "planning", DRAFT).draft_data_updates).toEqual({});
});

test.each([
  ["reviewing", "Publish it!", "publishing"],
  ["reviewing", "好的，发布吧", "publishing"],
  ["reviewing", "redo", "generating"],
  ["reviewing", "重做", "generating"],
  ["reviewing", "Don't publish, the cat is too small", "planning"],
  ["publishing", "完成", "done"],
  ["reviewing", "Thanks!", "done"],
  ["reviewing", "谢谢你", "done"],
  ["done", "great, thank you", "done"],
  ["planning", "publish", "planning"],
  ["generating", "a dog instead", "generating"],
])("in %s, %s leads to %s", (phase, text, next_phase) => {
  expect(answerVideoTask(text, phase, DRAFT)).toMatchObject({ next_phase, task_mismatch: false });
});

test.each([
  ["generating", "What's my balance?", true],
  ["reviewing", "打开钱包", true],
  ["reviewing", "What's the weather like tomorrow?", true],
  ["reviewing", "明天天气怎么样", true],
  ["reviewing", "It's too bright, go dark", false],
  ["reviewing", "Could the cat be bigger?", false],
  ["reviewing", "换个背景怎么样？", false],
  ["done", "Good morning", true],
  ["planning", "打开钱包", true],
  ["discovering", "What's my balance?", true],
  ["discovering", "My wallet", false],
  ["planning", "How about my balance as a tightrope walker?", false],
])("in %s, '%s' asks for something else: %s", (phase, text, expected) => {
  expect("other_request" in answerVideoTask(text, phase, DRAFT)).toBe(expected);
});

test("a request for another task offers the switch and leaves the draft alone", () => {
  const answer = answerVideoTask("帮我写一篇博客", "planning", DRAFT);
  expect(answer).toMatchObject({
    task_mismatch: true,
    inline_actions: [{ action: "switch_task", task_type: "blog" }, { action: "dismiss" }],
  });
  expect(answer.draft_data_updates).toEqual({});
});
