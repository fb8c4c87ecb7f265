/*
 * Checks isUploadRequest against English and Chinese phrases, some that ask for an upload and some
 * that only sound like it.
 */
import { expect, test } from "vitest";
import { isUploadRequest } from "./composerRules";

test.each([
  [
    true,
    "上传 · 我要传 · 给我上传 · 上传窗口 · 传照片 · 拍照 · 我要拍照 · 选一张图片 · 打开上传窗口 · 把我的照片上传 · 照片怎么上传 · 继续上传 · 图片上传 · 我有几张照片要上传 · 我来上传 · 现在上传图片 · 这里上传吗",
  ],
  [
    true,
    "upload · Open uploader · attach a file · Can I upload a photo? · send photo · I want to pick a file · choose file · How to upload? · I have a photo to upload · I'll upload one now",
  ],
  [false, "一个女孩在海边拍照 · 拍照的女孩 · 他把意识上传到云端 · 传说中的龙 · 传统婚礼"],
  [
    false,
    "a man uploads his mind · my cat, attached to a balloon · How do I send money? · two friends pick a fight",
  ],
])("that a file is to be uploaded is %s of %s", (asks, texts) => {
  // Each string is split at its spaced dots, and handing the phrase to expect makes a failure name
  // it.
  for (const text of texts.split(" · ")) expect(isUploadRequest(text), text).toBe(asks);
});
