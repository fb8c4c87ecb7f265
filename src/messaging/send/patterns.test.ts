import { expect, test } from "vitest";
import { detectTaskType, startsVideo } from "./patterns";

test.each([
  ["ｍａｋｅ　ａ　ｖｉｄｅｏ", "video"],
  ["拍一部电影，做个视频", "microfilm"],
  ["画一张海报", "image"],
  ["draw an image", "image"],
  ["做个PPT", "ppt"],
  ["Make a presentation", "ppt"],
  ["做一场复盘演讲", "ppt"],
  ["I want to go live", "livestream"],
  ["I watched a video about slides", null],
])("%s asks for the task %s", (text, type) => {
  expect(detectTaskType(text)).toBe(type);
});

test.each([
  ["开始", true],
  ["可以，开始吧！", true],
  ["Great, let's go", true],
  ["好的，再加一只狗", false],
])("%s starts the video: %s", (text, starts) => {
  expect(startsVideo(text)).toBe(starts);
});
