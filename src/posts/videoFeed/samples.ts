/*
 * Builds the posts that the short video feed shows while it has none of its own. Short records are
 * mapped through `unstoredPost` into the same shape as real posts, so the same cards can draw
 * them.
 */
import { unstoredPost } from "../feed/feedPost";

const VIDEOS = [
  {
    author: "小鹿同学",
    language: "zh",
    likes: 1432,
    picture: "aurora",
    title: "我的 AI 分身",
    text: "用我的声音替我接电话，连我妈都没听出来",
  },
  {
    author: "Nora Quinn",
    language: "en",
    likes: 867,
    picture: "dusk",
    title: "Two languages, one call",
    text: "I speak English, Grandpa hears Cantonese. Live.",
  },
  {
    author: "阿柯",
    language: "zh",
    likes: 524,
    picture: "city",
    title: "夜游重庆",
    text: "跟我走十分钟，从一楼出门到二十二楼",
  },
  {
    author: "茶茶",
    language: "zh",
    likes: 215,
    picture: "tea",
    title: "三分钟厨房挑战",
    text: "一壶茶的工夫，能不能做出一顿早饭？",
  },
  {
    author: "Kai Lopez",
    language: "en",
    likes: 998,
    picture: "tide",
    title: "Last wave",
    text: "Surfing until the moon came up",
  },
  {
    author: "星光大赛",
    language: "zh",
    likes: 1210,
    picture: "orbit",
    title: "决赛倒计时",
    text: "全球投票进行中，为你喜欢的选手加油",
  },
];

/**
 * Ids come from the position, "p1" to "p6", so moving a record changes its id. The list uses them
 * as React keys, which is why they must differ. `picture` becomes a path: "tea" gives
 * `/samples/tea.svg`.
 */
export const SAMPLE_VIDEOS = VIDEOS.map(({ author, language, likes, picture, title, text }, index) =>
  unstoredPost({
    id: `p${index + 1}`,
    title,
    description: text,
    thumbnail_url: `/samples/${picture}.svg`,
    original_language: language,
    like_count: likes,
    display_name: author,
  }),
);
