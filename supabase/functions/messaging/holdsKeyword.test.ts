/*
 * Tries holdsKeyword on pairs of keyword and text: parts of longer words or numbers must not
 * count, but English endings, Chinese neighbours and regex signs must not hide a keyword.
 */
import { expect, test } from "vitest";
import { holdsKeyword } from "./holdsKeyword.ts";

test.each([
  ["hell", "hello! see you in class", false],
  ["ass", "see you in class, i passed", false],
  ["64", "that is 640 quon", false],
  ["ass", "you ass!", true],
  ["bomb", "two bombs, and a bombing", true],
  ["fake passport", "we sell fake passports", true],
  ["vx", "加vx123456", true],
  ["裸聊", "今晚裸聊吗", true],
  ["sex", "看sex视频", true],
  ["c++ (crack)", "a c++ (crack) for you", true],
])("the keyword %j in %j: %s", (keyword, text, held) => {
  expect(holdsKeyword(text, keyword)).toBe(held);
});
