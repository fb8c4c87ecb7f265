/*
 * Names task types in both languages, bare in taskTypeLabel and as a phrase in taskTypeName, which
 * builds on it; an unknown type is named as a video.
 */
import type { Text } from "@/core/language/text";
import { isTaskType, type TaskType } from "./chatTask";

const LABELS: Record<TaskType, Text> = {
  video: { en: "Video", zh: "视频" },
  microfilm: { en: "Microfilm", zh: "微电影" },
  livestream: { en: "Livestream", zh: "直播" },
  live: { en: "Livestream", zh: "直播" },
  moments: { en: "Moments", zh: "时光" },
  blog: { en: "Blog", zh: "博客" },
  product: { en: "Product", zh: "商品" },
  news: { en: "News", zh: "新闻" },
  image: { en: "Image", zh: "画图" },
  ppt: { en: "PPT", zh: "PPT" },
};

export function taskTypeLabel(type: string): Text {
  return LABELS[isTaskType(type) ? type : "video"];
}

export function taskTypeName(type: string): Text {
  const { en, zh } = taskTypeLabel(type);
  // Only "PPT" ends in Latin letters and takes a space: "PPT 任务", but "视频任务".
  return { en: `${en} task`, zh: type === "ppt" ? `${zh} 任务` : `${zh}任务` };
}
