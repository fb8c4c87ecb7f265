/** The line with which a chat hears of a clip that was asked for in passing. */
export const clipReady = (url: string) => ({
  en: `🎬 Your video is ready: ${url}`,
  zh: `🎬 视频已生成: ${url}`,
});
