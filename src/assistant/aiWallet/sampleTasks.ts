import type { Text } from "@/core/language/text";

export interface AITask {
  id: string;
  title: Text;
  intent_code: string;
  status: "running" | "succeeded" | "failed" | "queued";
  spent_quon: number;
  created_at: string;
}

const secondsBeforeStart = (seconds: number) =>
  new Date(performance.timeOrigin - seconds * 1000).toISOString();

/** Nothing runs paid tasks yet, so the page shows what they will look like. */
export const SAMPLE_AI_TASKS: AITask[] = [
  {
    id: "mock-1",
    title: { en: "Image gen — beach sunset", zh: "图片生成 — 海边日落" },
    intent_code: "apps.image.generate",
    status: "succeeded",
    spent_quon: 1.5,
    created_at: secondsBeforeStart(12 * 60),
  },
  {
    id: "mock-2",
    title: { en: "Translate — contract EN→CN", zh: "翻译 — 合同条款 EN→CN" },
    intent_code: "apps.translate.run",
    status: "running",
    spent_quon: 0.4,
    created_at: secondsBeforeStart(2 * 60),
  },
  {
    id: "mock-3",
    title: { en: "Short video script draft", zh: "短视频脚本草稿" },
    intent_code: "apps.video.script",
    status: "queued",
    spent_quon: 0,
    created_at: secondsBeforeStart(30),
  },
];
