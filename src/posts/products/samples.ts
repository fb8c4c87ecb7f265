import { type FeedPost, unstoredPost } from "../feed/feedPost";

export interface Product {
  post: FeedPost;
  /** Only a sample brings these. */
  price?: number;
  height?: number;
  emoji?: string;
}

const PRODUCTS = [
  {
    price: 36,
    height: 180,
    emoji: "☕",
    picture: "mug",
    title: "手作青釉马克杯",
    description: "每只釉色都不一样",
  },
  {
    price: 128,
    height: 140,
    emoji: "👕",
    picture: "shirt",
    title: "Washed linen tee",
    description: "Softer with every wash",
  },
  {
    price: 88,
    height: 160,
    emoji: "🍵",
    picture: "tea",
    title: "旅行茶具套装",
    description: "一壶一杯，随身带走",
  },
  {
    price: 8,
    height: 180,
    emoji: "🤖",
    picture: "orbit",
    title: "AI avatar portrait",
    description: "Drawn from one photo",
  },
  {
    price: 317,
    height: 140,
    emoji: "💡",
    picture: "lamp",
    title: "胡桃木蘑菇灯",
    description: "暖光三档，手工打磨",
  },
  {
    price: 54,
    height: 160,
    emoji: "👜",
    picture: "tote",
    title: "Hand-printed tote",
    description: "Heavy canvas, block printed",
  },
  {
    price: 19,
    height: 180,
    emoji: "🎙️",
    picture: "aurora",
    title: "AI 多语言配音",
    description: "用你的声音说十种语言",
  },
  {
    price: 42,
    height: 140,
    emoji: "🧣",
    picture: "tiles",
    title: "Geometric silk scarf",
    description: "Hand-rolled edges",
  },
];

export const SAMPLE_PRODUCTS: Product[] = PRODUCTS.map(({ picture, title, description, ...look }, index) => ({
  ...look,
  post: unstoredPost({ id: `dp${index + 1}`, title, description, thumbnail_url: `/samples/${picture}.svg` }),
}));
