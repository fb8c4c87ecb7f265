import type { Text } from "@/core/language/text";
import { QUICK_PUBLISH_OPENING_PROMPTS } from "@/posts/publish/quickPublishTypes";
import type { TaskType } from "../tasks/chatTask";

const SHAPES = new Map([
  ["16:9", "widescreen"],
  ["1:1", "square"],
]);

export const texts = {
  unsupported: { en: "Unsupported task type", zh: "暂不支持的任务类型" },
  inProgress: { en: "✓ Task in progress", zh: "✓ 任务进行中" },
  alreadyIn: { en: "✓ Already in this task", zh: "✓ 已开始这个任务" },
  notNow: { en: "OK, not now.", zh: "好的，先不开。" },

  offerLivestream: { en: "Want me to start a livestream for you?", zh: "我帮你开个直播？" },
  offerVideo: { en: "Want me to make a video for you?", zh: "我帮你拍个视频？" },
  offerMicrofilm: { en: "Want me to make a microfilm for you?", zh: "我帮你拍个微电影？" },
  offerImage: { en: "Want me to draw a picture for you?", zh: "我帮你画张图？" },
  offerSlides: { en: "Want me to make slides for you?", zh: "我帮你做份 PPT？" },
  stepByStep: { en: "I'll walk you through it step by step.", zh: "我会一步步引导你完成。" },
  start: { en: "Start", zh: "开始" },
  cancel: { en: "Cancel", zh: "取消" },
  started: (type: TaskType, word: string) => ({
    en: `Started "${type}" task`,
    zh: `已为你开启「${word}」任务`,
  }),
  switched: (type: TaskType, word: string) => ({
    en: `Switched to "${type}" task`,
    zh: `已切换到「${word}」任务`,
  }),

  taken: { en: "✓ Started", zh: "✓ 已开始" },
  declined: { en: "Cancelled", zh: "已取消" },

  question: { en: "Do you want to start this task?", zh: "您是不是要执行这个任务？" },
  yes: { en: "Yes", zh: "是的" },
  no: { en: "No", zh: "不是" },
  cardReady: { en: "✓ Task card ready below, tap to enter", zh: "✓ 已为你准备好任务卡片，点击下方进入" },

  clip: (ratio: string, seconds: number) => ({
    en: `Short video · ${ratio} · ${seconds}s`,
    zh: `生成短视频 · ${ratio} · ${seconds}s`,
  }),
  askForScene: {
    en: 'Tell me what your video should show, such as "a woman trying a face mask, soft light, close-up".',
    zh: "请告诉我你想生成什么样的视频内容（例如:「一个美女在使用面膜，柔光特写」）。",
  },
  making: { en: "Making your video", zh: "正在生成视频" },
  makingTakes: {
    en: "Making your video, which takes about 30–90 seconds…",
    zh: "正在生成视频，约需 30–90 秒…",
  },
  timeLeft: (elapsed: number, left: number) => ({
    en: `${elapsed}s so far · about ${left}s left`,
    zh: `已用 ${elapsed}s · 预计剩余 ${left}s`,
  }),
  meanwhile: { en: "💡 Meanwhile:", zh: "💡 你可以：" },
  tips: [
    {
      en: "· Keep chatting. The video appears here when it is ready",
      zh: "· 继续聊天，生成完成后会自动出现在这里",
    },
    { en: "· Go to other pages. That interrupts nothing", zh: "· 切到其他页面也不会中断" },
    {
      en: "· Then download it, pass it on or publish it with one tap",
      zh: "· 完成后可下载、转发或一键发布到社交平台",
    },
  ],
  next: { en: "What next?", zh: "下一步：" },
  download: { en: "⬇️ Download", zh: "⬇️ 下载" },
  copyLink: { en: "🔗 Copy link", zh: "🔗 复制链接" },
  linkCopied: { en: "📋 The video's link is copied", zh: "📋 视频链接已复制到剪贴板" },
  publish: { en: "🚀 Publish", zh: "🚀 发布到社交平台" },
  oneMore: { en: "🎬 One more", zh: "🎬 再来一个" },
  /** Sent to My AI, which reads it like any wish. */
  wishAgain: (ratio: string, seconds: number, prompt: string) => ({
    en: `Generate a ${seconds} second ${SHAPES.get(ratio) ?? "vertical"} video of ${prompt}`,
    zh: `再做一个 ${seconds} 秒 ${ratio} 的视频：${prompt}`,
  }),
  retry: { en: "Try again", zh: "重试" },
  clipTimedOut: { en: "It took too long. Please try again later.", zh: "生成超时，请稍后重试" },

  tapToStart: { en: "Tap to start →", zh: "点击开始 →" },
};

export const broadcastTexts = {
  preparing: { en: "🎙️ Ready to go live", zh: "🎙️ 准备开直播" },
  heading: { en: "Go live from this chat", zh: "在聊天里开播" },
  hint: {
    en: "Fill in the two fields below and go live with one tap. You will be taken to your live room.",
    zh: "填好下面两项，一键开播。开播后会自动跳到主播控制台。",
  },
  title: { en: "Title", zh: "直播标题" },
  titlePlaceholder: { en: "Give your livestream a name…", zh: "给你的直播取个名字…" },
  language: { en: "I speak", zh: "我说的语言" },
  goLive: { en: "Go live", zh: "开始直播" },
  creating: { en: "Opening your live room…", zh: "创建直播间中…" },
  created: (title: string) => ({
    en: `✅ Your live room "${title}" is open. Taking you there…`,
    zh: `✅ 直播间已创建：「${title}」，正在进入主播间…`,
  }),
  failed: (reason: string) => ({ en: `Failed to start: ${reason}`, zh: `开播失败：${reason}` }),
  watchOthers: {
    en: "💡 Want to watch others? See who is live.",
    zh: "💡 想看别人的直播？点击底部「+」→ Live。",
  },
};

/** A post has no panel. My AI writes it, and so asks what it is to say. */
function andAsk(type: "moments" | "blog" | "product" | "news", { en, zh }: Text): Text {
  const question = QUICK_PUBLISH_OPENING_PROMPTS[type];
  return { en: `${en}\n\n${question.en}`, zh: `${zh}\n\n${question.zh}` };
}

/** What My AI says when a task's card is entered. */
export const TASK_GUIDANCE_TEXTS: Record<TaskType, Text> = {
  livestream: {
    en: '👆 Enter a title (at least 2 characters) in the "Preparing livestream" card above, then tap "Next →" to go on setting up your stream.',
    zh: "👆 在上方「Preparing livestream」卡片里输入直播标题（至少 2 个字），然后点「下一步 →」继续设置直播。",
  },
  video: {
    en: "Got it! Tell me in the chat below what video you want — topic, length, style, anything — and I'll guide you step by step.",
    zh: "好嘞！在下方告诉我你想做什么视频——主题、时长、风格都行，我会一步步引导你。",
  },
  microfilm: {
    en: "🎬 Write your story in the panel above, as one sentence or a draft. I'll write the script, break it into shots, make a clip for each and stitch them into a microfilm.",
    zh: "🎬 在上方面板里写下你的故事，一句话或一段大纲都行。我会写剧本、拆分镜、逐个生成片段，再合成一部微电影。",
  },
  moments: andAsk("moments", {
    en: "👆 Continue editing your moment in the task bar above.",
    zh: "👆 在上方任务栏继续编辑你的时光。",
  }),
  live: {
    en: "👆 Continue configuring your live in the task bar above.",
    zh: "👆 在上方任务栏继续配置直播。",
  },
  blog: andAsk("blog", {
    en: "👆 Continue refining your blog in the task bar above.",
    zh: "👆 在上方任务栏继续完善博客。",
  }),
  product: andAsk("product", {
    en: "👆 Continue refining your product in the task bar above.",
    zh: "👆 在上方任务栏继续完善新品。",
  }),
  news: andAsk("news", {
    en: "👆 Continue refining your news in the task bar above.",
    zh: "👆 在上方任务栏继续完善新闻。",
  }),
  image: {
    en: '🎨 Describe your picture in the "Image Task" card above: its subject, style and ratio.',
    zh: "🎨 在上方「画图任务」卡片里描述你想要的画面：主体、风格和比例。",
  },
  ppt: {
    en: '📊 Give the topic, audience, slide count and template in the "PPT Task" card above. I\'ll make the outline, the pictures and a .pptx file to download.',
    zh: "📊 在上方「PPT 任务」卡片里填写主题、受众、页数和模板。我会生成大纲、配图和可下载的 .pptx 文件。",
  },
};

export const clipRefusals = {
  INSUFFICIENT_CREDIT: {
    en: "The video service has reached its limit. Please try again later.",
    zh: "视频生成额度不足，请稍后再试",
  },
  GENERATION_FAILED: { en: "The video could not be made.", zh: "生成失败" },
  NOT_FOUND: { en: "This video has not been made yet.", zh: "这个视频还没有生成" },
};
