/*
 * Checks, in English and Chinese, which draft comes out of a single sentence once readUtterance
 * has prepared it and recognise has found its task. Each row pairs a sentence with the fields
 * expected of it, and one shared body compares them. The wish kept beside the topic is checked
 * separately, as it can be worked out from the sentence itself.
 */
import { expect, test } from "vitest";
import { recognise } from "./recognise.ts";
import { readUtterance } from "./utterance.ts";

// Each row lists the complete draft apart from the wish, so a field that is not named must be
// missing. An empty object means that the thing is asked for without a word on what it shows. A
// length gives two numbers: 30秒 is above 7 seconds, so duration is 10, while requested_duration
// stays 30.
test.each([
  ["Draw me a red fox in the snow", { topic: "a red fox in the snow" }],
  ["draw a picture of a red fox, 16:9", { topic: "a red fox", aspect_ratio: "16:9" }],
  ["Make a logo for my coffee shop", { topic: "a logo for my coffee shop" }],
  ["Draw up a logo for a barber", { topic: "a logo for a barber" }],
  ["I want a short video for my bakery's opening", { topic: "a short video for my bakery's opening" }],
  ["Can we shoot a little movie about my dog?", { topic: "my dog" }],
  ["Make a 10 page deck on coffee", { topic: "coffee", slide_count: 10 }],
  ["Make a deck about our $1,000,000 round", { topic: "our $1,000,000 round" }],
  ["Slides about bees, dark theme", { topic: "bees" }],
  ["Make slides about bees, no charts", { topic: "slides about bees, no charts" }],
  ["Draw a sunset, no people, no birds", { topic: "a sunset, no people, no birds" }],
  ["Make a video with a portrait of my dog", { topic: "a video with a portrait of my dog" }],
  ["帮我画一张红狐狸的图", { topic: "红狐狸" }],
  ["画一只在雪地里的红狐狸", { topic: "一只在雪地里的红狐狸" }],
  ["画只柴犬", { topic: "柴犬" }],
  ["画一张图：海边的灯塔", { topic: "海边的灯塔" }],
  ["做个视频，横屏，猫在冲浪", { topic: "猫在冲浪", aspect_ratio: "16:9" }],
  ["帮我做个产品宣传视频", { topic: "产品宣传" }],
  ["拍一部微电影，讲两只猫相爱的故事", { topic: "两只猫相爱的故事" }],
  ["做一个讲解光合作用的PPT", { topic: "光合作用" }],
  ["给我妈妈做一个感谢PPT", { topic: "给我妈妈做一个感谢PPT" }],
  ["拍一部微电影，讲两只猫的故事，30秒", { topic: "两只猫的故事", duration: 10, requested_duration: 30 }],
  ["明天要汇报，帮我做个年终总结PPT", { topic: "年终总结" }],
  // What stands beside the subject does not take its place.
  ["帮我做一个耳机的产品视频，要有科技感", { topic: "耳机的产品视频，要有科技感" }],
  ["麻烦做一个春节促销的短视频，突出满200减50", { topic: "春节促销的短视频，突出满200减50" }],
  [
    "帮我妈妈的花店做一个宣传视频，温馨一点",
    { topic: "帮我妈妈的花店做一个宣传视频，温馨一点", style_keywords: ["温馨"] },
  ],
  ["我要一个介绍杭州西湖的短视频，电影感", { topic: "杭州西湖，电影感", style_keywords: ["电影感"] }],
  [
    "做个猫咪视频，用我的声音配音，10秒",
    { topic: "猫咪，用我的声音配音", voiceover_needed: true, duration: 10, requested_duration: 10 },
  ],
  ["做一个海边日落的视频，配钢琴曲", { topic: "海边日落，配钢琴曲", music_type: "piano" }],
  ["帮我做一张春节促销的海报，竖版，国风", { topic: "春节促销的海报，国风", aspect_ratio: "9:16" }],
  ["画一幅江南水乡的画，水墨风格，竖屏", { topic: "江南水乡，水墨风格", aspect_ratio: "9:16" }],
  ["做一个介绍我们新产品的PPT，给客户看", { topic: "我们新产品" }],
  ["关于恐龙的小学课件PPT", { topic: "关于恐龙的小学课件PPT" }],
  ["给幼儿园小朋友做一份关于火山的PPT，10页左右", { topic: "火山", slide_count: 10 }],
  ["做一份新能源汽车市场分析的幻灯片，商务风", { topic: "新能源汽车市场分析" }],
  ["做一个给投资人看的融资PPT，我们做的是宠物医院", { topic: "给投资人看的融资PPT，我们做的是宠物医院" }],
  ["Make a video for kids about why the sky is blue", { topic: "why the sky is blue" }],
  ["Build me a deck: onboarding for new nurses, for managers", { topic: "onboarding for new nurses" }],
  ["做个PPT，龙卷风", { topic: "龙卷风" }],
  ["做个视频，温馨一点", { style_keywords: ["温馨"] }],
  ["起草一份市场分析PPT", { topic: "市场分析" }],
  ["做部门年会视频", { topic: "部门年会" }],
  ["做个人介绍视频", { topic: "个人介绍" }],
  ["做个iPhone视频", { topic: "iPhone" }],
  ["帮我做一个好看的视频", {}],
  ["Can we do a quick video?", {}],
  ["Start a video", {}],
  ["Switch to a presentation", {}],
  ["换成视频", {}],
  ["Turn my story into a short film", {}],
  ["我们来拍个微电影吧", {}],
  ["帮我画张图", {}],
])("'%s' asks for %j", (text, draft) => {
  // The round trip through JSON drops fields that are undefined. A sentence that is not recognised
  // at all makes JSON.parse throw, so even the rows with an empty draft need a task to be found.
  const { wish, ...params } = JSON.parse(JSON.stringify(recognise(readUtterance(text))?.result.params));
  expect(params).toEqual(draft);
  // NFKC turns the wide "，" into ",", so the kept words have narrow commas, while a Chinese topic
  // is joined again with wide ones. Without a topic both sides are undefined.
  expect(wish).toEqual(params.topic && { topic: params.topic, words: text.normalize("NFKC") });
});
