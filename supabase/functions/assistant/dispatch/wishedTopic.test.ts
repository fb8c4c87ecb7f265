import { expect, test } from "vitest";
import { recognise } from "./recognise.ts";
import { readUtterance } from "./utterance.ts";

test.each([
  ["Draw me a red fox in the snow", { topic: "a red fox in the snow" }],
  ["draw a picture of a red fox, 16:9", { topic: "a red fox", aspect_ratio: "16:9" }],
  ["Make a logo for my coffee shop", { topic: "a logo for my coffee shop" }],
  ["I want a short video for my bakery's opening", { topic: "a short video for my bakery's opening" }],
  ["Can we shoot a little movie about my dog?", { topic: "my dog" }],
  ["Make a 10 page deck on coffee", { topic: "coffee", slide_count: 10 }],
  ["帮我画一张红狐狸的图", { topic: "红狐狸" }],
  ["画一只在雪地里的红狐狸", { topic: "一只在雪地里的红狐狸" }],
  ["画只柴犬", { topic: "柴犬" }],
  ["画一张图：海边的灯塔", { topic: "海边的灯塔" }],
  ["做个视频，横屏，猫在冲浪", { topic: "猫在冲浪", aspect_ratio: "16:9" }],
  ["帮我做个产品宣传视频", { topic: "产品宣传" }],
  ["拍一部微电影，讲两只猫相爱的故事", { topic: "两只猫相爱的故事" }],
  ["拍一部微电影，讲两只猫的故事，30秒", { topic: "两只猫的故事", duration: 10, requested_duration: 30 }],
  ["明天要汇报，帮我做个年终总结PPT", { topic: "年终总结" }],
  ["Can we do a quick video?", {}],
  ["Turn my story into a short film", {}],
  ["我们来拍个微电影吧", {}],
  ["帮我画张图", {}],
])("'%s' asks for %j", (text, draft) => {
  const params = recognise(readUtterance(text))?.result.params;
  expect(JSON.parse(JSON.stringify(params))).toEqual(draft);
});
