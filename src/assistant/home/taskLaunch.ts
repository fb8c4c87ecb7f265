import { normalizeFullWidth } from "@/core/language/fullWidth";
import type { TaskType } from "@/studio/tasks/chatTask";

const MICROFILM = /微电影|小电影|短片|微影|microfilm|short\s*film|make\s*(a\s*)?(short\s*)?(film|movie)/i;

const LIVESTREAM =
  /(我要|想)[开做去]?直播|[开做来]个直播|开播|直播一下|switch\s*to\s*(a\s*)?livestream|start\s*(a\s*)?live\s*stream|go\s*live|i\s*want\s*to\s*livestream/i;

// A video call is no creation task.
const VIDEO =
  /(?:我要(做|拍|生成|来个)?视频|想(做|拍|生成)?视频|[做拍来]个视频|生成视频|(make|create|generate|i\s*want)\s*(a\s*)?video)(?!\s*calls?\b|通话|电话)/i;

const SLIDE_DECK =
  /(做|创建|生成|制作|准备|起草|create|make|generate|build|prepare|draft|another|new|i\s*want|(我要|再|重新).{0,5}做?|换.{0,3}个?|写.{0,5}个?).{0,10}[个份场套]?\s*(p\s*p\s*t|幻\s*灯\s*片|演\s*示\s*文\s*稿|提\s*案|路\s*演|presentation|deck|slide)/i;

export interface TaskLaunch {
  task_type: TaskType;
  total_steps: number;
}

/** The creation task that a text on the home page asks for. The chat knows more phrases, in another order. */
export function detectTaskLaunch(text: string): TaskLaunch | null {
  if (MICROFILM.test(text)) return { task_type: "microfilm", total_steps: 8 };
  if (LIVESTREAM.test(text)) return { task_type: "livestream", total_steps: 3 };
  if (VIDEO.test(text)) return { task_type: "video", total_steps: 6 };
  if (SLIDE_DECK.test(normalizeFullWidth(text))) return { task_type: "ppt", total_steps: 3 };
  return null;
}
