/*
 * Pins which preset a wish leads to, including overlaps: "photorealistic" is not taken for a
 * photo, a style without a preset gives "不指定", and a wish without any style gives undefined.
 */
import { expect, test } from "vitest";
import { wishedStyle } from "./wishedStyle";

test.each([
  ["a lighthouse in a storm, oil painting", "油画"],
  ["貓的油畫", "油画"],
  ["春节促销的海报，国风", "国风"],
  ["江南水乡，水墨风格", "国风"],
  ["a photorealistic owl", "写实"],
  ["a photo of my street in the rain", "摄影"],
  ["a logo for my coffee shop", "不指定"],
  ["江南小镇，水彩", "不指定"],
  ["a red fox in the snow", undefined],
])("'%s' asks for the style %s", (topic, style) => expect(wishedStyle(topic)).toBe(style));
