import { expect, test } from "vitest";
import { readsScript } from "./readsScript.ts";

test.each([
  [
    "Hi this is my voice for Zoomy chat. I’m recording a sample so my A I can learn how I sound, after this",
    true,
  ],
  ["大家好我是祖米的用戶我正在錄製我的聲音樣本用於AI克隆這段錄音將幫助AI學習我的聲音特徵", true],
  ["大家好，我是 Zumi Chat 的用户。我正在录制", false],
  ["", false],
  ["(beeping)", false],
  [
    "Hi everyone, this is my favourite recipe. I'm going to show you how I make a soup for my family. So after this you can learn to cook in your own kitchen, and my mum will thank you. Thanks!",
    false,
  ],
  ["大家好，我是今天的主持人，我正在给大家介绍我的家乡，让我们一起学习这里的历史，谢谢大家", false],
])("'%s' reads the script: %s", (heard, reads) => {
  expect(readsScript(heard)).toBe(reads);
});
