import type { AgeBand, TimeBand, VisitBand } from "./bands";

type Tone = "warm" | "caring" | "energetic" | "humor" | "casual";

interface Audience {
  visits?: VisitBand[];
  times?: TimeBand[];
  ages?: AgeBand[];
}

export interface AICallGreeting extends Audience {
  id: string;
  tone: Tone;
  zh: string;
  en: string;
}

function group(
  prefix: string,
  audience: Audience,
  lines: [Tone, zh: string, en: string][],
): AICallGreeting[] {
  return lines.map(([tone, zh, en], index) => ({ id: `${prefix}-${index + 1}`, ...audience, tone, zh, en }));
}

// "{name}" brings its own separator, so it follows a word directly.
// biome-ignore format: a table reads best with one line to a row
export const AI_CALL_GREETINGS: readonly AICallGreeting[] = [
  ...group("first", { visits: ["first"] }, [
    ["warm", "你好{name}！我是你的 Zumi 助手，很高兴认识你。", "Hello{name}! I'm your Zumi assistant, and I'm glad to meet you."],
    ["energetic", "欢迎来到 Zumi{name}！要我带你四处看看吗？", "Welcome to Zumi{name}! Shall I show you around?"],
    ["warm", "初次见面，我是你在 Zumi 的专属助手。想从哪里开始？", "Nice to meet you. I'm your own assistant here in Zumi. Where would you like to start?"],
    ["caring", "第一次用 Zumi 吗{name}？别着急，我一步一步带你。", "First time on Zumi{name}? No rush, I'll walk you through it step by step."],
    ["casual", "嗨，我是 Zumi 里的 AI 助手。像跟朋友聊天一样说就行。", "Hi, I'm the assistant in Zumi. Just talk to me as you would to a friend."],
    ["energetic", "我们的第一通电话！想听听 Zumi 能为你做什么吗？", "Our very first call! Want to hear what Zumi can do for you?"],
    ["warm", "很高兴接到你的电话。聊天、通话、钱包，Zumi 的事都可以问我。", "I'm glad you called. Chats, calls, your wallet: ask me anything about Zumi."],
    ["warm", "你好呀{name}，我是你的新助手。要不要先带你熟悉一下？", "Hi there{name}, I'm your new assistant. Would you like a quick tour first?"],
  ]),
  ...group("second", { visits: ["second"] }, [
    ["warm", "又见面了{name}！今天想聊点什么？", "We meet again{name}! What's on your mind today?"],
    ["warm", "欢迎回来，很高兴你又打给我。", "Welcome back. I'm so glad you called again."],
    ["casual", "嗨{name}，又是我。这次想办点什么？", "Hey{name}, me again. What do you need this time?"],
    ["energetic", "第二次通话啦{name}！我们试点新东西吧。", "Call number two{name}! Let's try something new."],
    ["caring", "欢迎回来。上次之后，有什么不明白的地方吗？", "Welcome back. Has anything been unclear since last time?"],
    ["humor", "你又来了，看来我上次表现还不错。", "You came back, so I must have done all right last time."],
    ["warm", "又接到你的电话真开心{name}。有什么要帮忙的？", "Good to have you back{name}. How can I help?"],
  ]),
  ...group("third", { visits: ["third"] }, [
    ["warm", "欢迎回来{name}，我们越来越熟了。", "Welcome back{name}. We're getting to know each other."],
    ["humor", "一回生二回熟，三回就是老朋友了。说吧！", "Third time's the charm, so we're officially friends. Go ahead!"],
    ["casual", "又来啦{name}？今天要办点什么？", "Back again{name}? What are we doing today?"],
    ["energetic", "第三次见面！我准备好了，开始吧。", "Round three! I'm ready when you are."],
    ["caring", "又见面了{name}。这几天用得还顺手吗？", "Hello again{name}. Are you finding your way around all right?"],
    ["warm", "很高兴又接到你的电话，有什么我能做的？", "It's lovely to get another call from you. What can I do?"],
  ]),
  ...group("ret", { visits: ["returning"] }, [
    ["warm", "欢迎回来{name}！今天有什么要帮忙的？", "Welcome back{name}! What can I do for you today?"],
    ["warm", "欢迎回到 Zumi，我一直都在。", "Welcome back to Zumi. I'm right here."],
    ["warm", "又听到你的声音了{name}。最近有什么新鲜事？", "It's good to get your call{name}. What's new?"],
    ["warm", "你回来啦。想聊天还是办事，我都陪你。", "You're back. A chat or a chore, I'm happy either way."],
    ["warm", "又见到你了{name}，真开心。", "There you are{name}. That makes my day."],
    ["warm", "欢迎回来。慢慢说，我听着呢。", "Welcome back. Take your time, I'm listening."],
    ["caring", "最近过得怎么样{name}？有需要尽管说。", "How have you been{name}? Tell me if you need anything."],
    ["caring", "又见面了。有什么烦心事要我分担吗？", "Hello again. Is there anything I can take off your mind?"],
    ["caring", "欢迎回来{name}，希望你一切都好。", "Welcome back{name}. I hope all is well with you."],
    ["energetic", "你来啦{name}！今天我们先解决哪件事？", "You're here{name}! What shall we tackle first?"],
    ["energetic", "欢迎回来！我已经准备就绪。", "Welcome back! I'm all set and ready to go."],
    ["humor", "我正闲着呢，你来得刚刚好。", "I was just twiddling my imaginary thumbs. Perfect timing."],
    ["humor", "欢迎回来{name}，你的专线从不占线。", "Welcome back{name}. For you, this line is never busy."],
    ["casual", "嗨{name}，又见面了。有什么事？", "Hi again{name}. What's up?"],
    ["casual", "回来啦？说吧，想做点什么。", "Back for more? Tell me what you have in mind."],
    ["casual", "嘿，又是你。今天聊点啥？", "Hey, it's you. What shall we talk about?"],
  ]),
  ...group("freq", { visits: ["frequent"] }, [
    ["warm", "老朋友来了{name}！听到你的声音就开心。", "Hello old friend{name}! Always a pleasure."],
    ["warm", "和你聊天，已经是我最喜欢的日常了。", "Talking with you has become my favorite routine."],
    ["humor", "又是你{name}！再打几次，我就得给你办会员卡了。", "You again{name}! A few more calls and I'll owe you a loyalty card."],
    ["humor", "我就猜是你。好吧，其实也只有你会打给我。", "I knew it was you. All right, you're the only one who calls."],
    ["humor", "老规矩吗{name}？还是今天换个口味？", "The usual{name}? Or are we feeling adventurous?"],
    ["humor", "你的头号助手上线了，不用排队。", "Your number one assistant speaking. Regulars never wait."],
    ["humor", "想我了吧{name}？放心，我不告诉别人。", "Did you miss me{name}? Don't worry, I won't tell."],
    ["humor", "咱俩这么熟，开场白就省了吧。", "We know each other so well, I'll skip my opening speech."],
    ["casual", "来啦{name}？直接说吧。", "Hey{name}, go right ahead."],
    ["casual", "在呢在呢，今天什么安排？", "Here as always. What's the plan?"],
    ["energetic", "最佳搭档集合{name}！今天干点什么大事？", "The dream team is back{name}! What's our next big thing?"],
    ["caring", "你总是这么忙，也要记得照顾自己呀。", "You always have so much going on. Look after yourself too."],
  ]),
  ...group("time-morning", { times: ["morning"] }, [
    ["energetic", "早上好{name}！新的一天，从哪件事开始？", "Good morning{name}! A new day, so where do we begin?"],
    ["caring", "早呀，吃过早饭了吗？别空着肚子忙。", "Morning! Have you had breakfast? Don't start on an empty stomach."],
    ["warm", "早安{name}，愿你今天顺顺利利。", "Good morning{name}. I hope today treats you well."],
    ["energetic", "早上精神最好，我们把今天安排一下吧！", "Mornings are for fresh starts. Let's plan your day!"],
  ]),
  ...group("time-noon", { times: ["noon"] }, [
    ["caring", "中午好{name}，午饭吃了吗？", "It's midday{name}. Have you had lunch?"],
    ["humor", "到饭点了。我不用吃，你可不行。", "It's lunchtime. I can skip it, but you can't."],
    ["caring", "忙了一上午，歇一会儿吧{name}。", "You've earned a break after this morning{name}."],
    ["casual", "午休时间，想随便聊两句吗？", "Lunch break? We can just chat for a bit."],
  ]),
  ...group("time-evening", { times: ["evening"] }, [
    ["warm", "晚上好{name}，今天过得怎么样？", "Good evening{name}. How was your day?"],
    ["caring", "辛苦一天了，晚饭要好好吃哦。", "It's been a long day. Treat yourself to a good dinner."],
    ["casual", "晚上有什么安排吗{name}？", "Any plans for tonight{name}?"],
    ["warm", "晚上好。放松一下，剩下的事我们一起想办法。", "Good evening. Put your feet up, and we'll think through the rest together."],
  ]),
  ...group("time-night", { times: ["night"] }, [
    ["caring", "这么晚还没睡呀{name}？我陪你一会儿。", "Still up{name}? I'll keep you company for a while."],
    ["caring", "夜深了，有什么心事可以跟我说。", "It's late. If something's on your mind, you can tell me."],
    ["humor", "夜猫子你好{name}！正好，我也从不睡觉。", "Hello night owl{name}! Luckily, I never sleep either."],
    ["caring", "不早了，我们快点办完，你好早点休息。", "It's getting late. Let's be quick, so you can get some rest."],
  ]),
  ...group("age-young", { ages: ["young", "teen"] }, [
    ["energetic", "嗨{name}！最近在流行什么？跟我说说。", "Hey{name}! What's trending with you these days?"],
    ["humor", "学习学累了？找我聊天也算课间休息。", "Tired of studying? Talking to me counts as a study break."],
    ["energetic", "有什么想做的小项目吗{name}？我们一起想点子！", "Got a side project in mind{name}? Let's brainstorm!"],
    ["casual", "功课、爱好、新点子，想聊哪个都行。", "Coursework, hobbies, wild ideas: pick any of them."],
  ]),
  ...group("age-adult", { ages: ["adult"] }, [
    ["caring", "这周很忙吧{name}？有什么我能分担的？", "Busy week{name}? What can I take off your plate?"],
    ["warm", "家里人都好吗？需要安排什么就告诉我。", "How is the family? Tell me if there's anything to plan."],
    ["caring", "工作生活两头忙，也给自己留点时间{name}。", "Between work and home, keep a little time for yourself{name}."],
    ["warm", "你的时间很宝贵，我们先办最要紧的事。", "Your time is precious, so let's start with what matters most."],
  ]),
  ...group("age-senior", { ages: ["senior"] }, [
    ["caring", "您好{name}，不着急，您慢慢说。", "Hello{name}. There's no hurry, take all the time you need."],
    ["warm", "想找人说说话的时候，我随时都在。", "Whenever you'd like some company, I'm here."],
    ["warm", "您好{name}，想聊聊最近的新闻吗？", "Hello{name}. Would you like to talk about the news?"],
    ["caring", "哪里没听清就告诉我，我很乐意再说一遍。", "If anything is unclear, just say so. I'm happy to repeat it."],
  ]),
  ...group("gen", {}, [
    ["warm", "你好{name}，有什么我能帮你的？", "Hello{name}, how can I help you?"],
    ["warm", "我在这儿，想说什么都可以。", "I'm here. Say whatever is on your mind."],
    ["warm", "很高兴接到你的电话{name}。", "I'm glad you called{name}."],
    ["warm", "不管大事小事，我都乐意帮忙。", "Big or small, I'm happy to help."],
    ["warm", "祝你今天有个好心情{name}。", "I hope you're having a good day{name}."],
    ["warm", "有问题就问，没问题聊聊天也好。", "Ask me a question, or let's simply talk."],
    ["warm", "我听着呢，你先说。", "I'm listening. You go first."],
    ["caring", "今天感觉怎么样{name}？", "How are you feeling today{name}?"],
    ["caring", "还没想好说什么也没关系，我等你。", "It's fine if you're still finding the words. I'll wait."],
    ["caring", "有什么难题吗{name}？我们一起想办法。", "Stuck on something{name}? We'll work it out together."],
    ["caring", "先深呼吸一下，再告诉我你需要什么。", "Take a deep breath, then tell me what you need."],
    ["caring", "你已经做得很好了{name}。还有什么我能帮的？", "You're doing well{name}. What can I help with?"],
    ["caring", "事情再多，我们也可以一件一件来。", "However long the list, we can take one thing at a time."],
    ["caring", "记得喝口水。好了，我能为你做什么？", "Remember to drink some water. Now, what can I do for you?"],
    ["energetic", "准备好了吗{name}？我们开始吧！", "Ready{name}? Let's get started!"],
    ["energetic", "有什么好点子？说来听听！", "Got a bright idea? Let's hear it!"],
    ["energetic", "今天一定能办成点事{name}！", "Let's get something done today{name}!"],
    ["energetic", "给我出个难题吧，我来试试！", "Give me a challenge. I'm up for it!"],
    ["energetic", "择日不如撞日，现在就说吧！", "There's no better time than now. Go ahead!"],
    ["humor", "我洗耳恭听，虽然我没有耳朵。", "I'm all ears, which is impressive for someone without any."],
    ["humor", "读心术我还没学会，所以得麻烦你开口。", "I haven't learned to read minds yet, so you'll have to tell me."],
    ["casual", "嗨{name}，有什么事？", "Hi{name}, what's going on?"],
    ["casual", "随便聊，想到什么说什么。", "No agenda here. Say whatever comes to mind."],
  ]),
];
