import { minutesAgo, unstoredPost } from "../feed/feedPost";

const MOMENTS = [
  {
    author: "林小满",
    language: "zh",
    likes: 128,
    minutes: 8,
    picture: "city",
    text: "在东京的小酒馆和老板聊了一整晚，他说日语，我说中文，谁也没掏字典 🏮",
  },
  {
    author: "Maya Brooks",
    language: "en",
    likes: 256,
    minutes: 32,
    picture: "dunes",
    text: "Haggled for a rug in Marrakech with live translation on. Left with the rug and a dinner invitation.",
  },
  {
    author: "周远",
    language: "zh",
    likes: 89,
    minutes: 95,
    picture: "mist",
    text: "进山三天，AI 分身替我接了十一通电话。回来一看，事情都记好了 ⛰️",
  },
  {
    author: "Camille Roux",
    language: "fr",
    likes: 173,
    minutes: 180,
    picture: "lavender",
    text: "Premier appel avec ma belle-mère coréenne sans interprète. On a parlé lavande pendant une heure.",
  },
  {
    author: "김하늘",
    language: "ko",
    likes: 64,
    minutes: 420,
    picture: "tide",
    text: "리스본의 밤바다. 실시간 번역 덕분에 어부 할아버지의 옛이야기를 다 들었다 🌊",
  },
  {
    author: "Theo Marsh",
    language: "en",
    likes: 421,
    minutes: 1440,
    picture: "aurora",
    text: "My avatar took the 3 a.m. call from Singapore. I was busy looking at this.",
  },
  {
    author: "苏晴",
    language: "zh",
    likes: 302,
    minutes: 2880,
    picture: "dusk",
    text: "和五个国家的朋友一起看日落，各说各的话，却都听懂了 🌅",
  },
];

export const SAMPLE_MOMENTS = MOMENTS.map(({ author, language, likes, minutes, picture, text }, index) =>
  unstoredPost({
    id: `dm${index + 1}`,
    description: text,
    media_url: `/samples/${picture}.svg`,
    original_language: language,
    like_count: likes,
    view_count: likes * 12 + 30,
    created_at: minutesAgo(minutes),
    display_name: author,
  }),
);
