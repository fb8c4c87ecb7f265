export const texts = {
  received: { en: "Received", zh: "本周收" },
  processed: { en: "Processed", zh: "已处理" },
  anxiety: { en: "Anxiety", zh: "压力指数" },
  stressors: { en: "Top Stressors", zh: "压力源 Top 5" },
  advice: { en: "Advice from My AI", zh: "My AI 给你的建议" },
  none: { en: "Weekly report auto-generates every Monday", zh: "未来每周一会自动生成报告" },
};
