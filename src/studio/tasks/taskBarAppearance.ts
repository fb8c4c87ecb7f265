/*
 * Decides the icon, tint and label of a task in the task bar from a table keyed by task type.
 * Types that show steps use their entry as it stands. The others get the phase name added to the
 * label, so their text changes as the task moves on.
 */
import {
  Clapperboard,
  Film,
  type LucideIcon,
  Newspaper,
  Palette,
  PenLine,
  Presentation,
  Radio,
  ShoppingBag,
  Sparkles,
} from "lucide-react";
import type { Text } from "@/core/language/text";
import { type ChatTask, isTaskType, type TaskType } from "./chatTask";
import { phaseLabel, phaseOf } from "./phases";

const TINTS = {
  rose: "#f43f5e",
  emerald: "#10b981",
  violet: "#8b5cf6",
  amber: "#f59e0b",
  blue: "#3b82f6",
  fuchsia: "#d946ef",
  pink: "#ec4899",
  orange: "#f97316",
};

/** A task shows either the dots of its steps or the name of its phase. */
interface Appearance {
  icon: LucideIcon;
  tint: string;
  label: Text;
  /**
   * Left out, it counts as false, and the label then carries the phase.
   */
  showsSteps?: boolean;
}

const LIVE = {
  icon: Radio,
  tint: TINTS.rose,
  label: { en: "Preparing livestream", zh: "正在准备直播" },
  showsSteps: true,
};

/**
 * The Record type demands an entry for each TaskType, so the lookup in appearanceOf finds one for
 * whatever passes isTaskType.
 */
const APPEARANCES: Record<TaskType, Appearance> = {
  livestream: LIVE,
  live: LIVE,
  moments: {
    icon: Sparkles,
    tint: TINTS.emerald,
    label: { en: "✨ Post moment", zh: "✨ 发时光" },
    showsSteps: true,
  },
  blog: {
    icon: PenLine,
    tint: TINTS.violet,
    label: { en: "✏️ Write blog", zh: "✏️ 写博客" },
    showsSteps: true,
  },
  product: {
    icon: ShoppingBag,
    tint: TINTS.amber,
    label: { en: "🛍 List product", zh: "🛍 发新品" },
    showsSteps: true,
  },
  news: {
    icon: Newspaper,
    tint: TINTS.blue,
    label: { en: "📰 Submit news", zh: "📰 投稿新闻" },
    showsSteps: true,
  },
  microfilm: { icon: Film, tint: TINTS.fuchsia, label: { en: "🎬 Microfilm", zh: "🎬 微电影任务" } },
  image: { icon: Palette, tint: TINTS.pink, label: { en: "🎨 Image", zh: "🎨 画图任务" } },
  ppt: { icon: Presentation, tint: TINTS.orange, label: { en: "📊 PPT", zh: "📊 PPT 任务" } },
  video: { icon: Clapperboard, tint: TINTS.violet, label: { en: "🎬 Video task", zh: "🎬 视频任务" } },
};

/**
 * A type that is not known looks like a video task.
 */
export const appearanceOf = (type: string) => APPEARANCES[isTaskType(type) ? type : "video"];

export function taskBarAppearance(task: ChatTask): Appearance {
  const appearance = appearanceOf(task.task_type);
  if (appearance.showsSteps) return appearance;
  const { en, zh } = appearance.label;
  const phase = phaseLabel(phaseOf(task));
  // Builds a new object, because the table entry is shared by all tasks of the type. A video that
  // is generating reads "🎬 Video task · Generating".
  return { ...appearance, label: { en: `${en} · ${phase.en}`, zh: `${zh} · ${phase.zh}` } };
}
