/*
 * Checks which task a text launches. Two texts fit several patterns, where the earlier check wins,
 * and full-width letters are recognised for a slide deck but not for a video.
 */
import { expect, test } from "vitest";
import { detectTaskLaunch } from "./taskLaunch";

test.each([
  ["make a short film video", "microfilm"],
  ["I want to go live and make a video", "livestream"],
  ["公开播放", "livestream"],
  ["我要来个视频", "video"],
  ["帮我做个幻灯片", "ppt"],
  ["ＭＡＫＥ　Ａ　ＤＥＣＫ", "ppt"],
  ["ＭＡＫＥ Ａ ＶＩＤＥＯ", undefined],
  ["make a rather long and boring deck", undefined],
  ["make a video call", undefined],
  ["make a video called Tea", "video"],
  ["draw a picture", undefined],
])("%j launches %s", (text, type) => {
  expect(detectTaskLaunch(text)?.task_type).toBe(type);
});
