/*
 * Checks what answerVideoTask makes of a text, given the phase of a video task and its draft:
 * another phase, changes to the draft, or a way out of the task. The large tables go through
 * outcomeOf, which folds an answer into one word so that many texts can share an expected outcome.
 * Later tests look at the exact draft updates and the reply. Some of them pass a stub language
 * model as a fourth argument, to show how far its opinion is followed.
 */
import { expect, test } from "vitest";
import { answerVideoTask } from "./answerVideoTask.ts";

/**
 * The brief matters to later tests: a new detail is expected on a line of its own below this text,
 * not in place of it.
 */
const CAT = { topic: "a cat (貓)", creative_brief: "a cat (貓)" };

/** What becomes of a video after a text. "asks" and "chats" change nothing. */
async function outcomeOf(text: string, phase: string, draft: object) {
  // The draft is copied because CAT is shared by many cases, and a call that wrote into it would
  // disturb the next. The first check that fits decides: an answer that starts generating counts
  // as "is made" even if it also changes the draft, but only when the video was not being
  // generated before.
  const answer = await answerVideoTask(text, phase, { ...draft });
  if ("leaves_task" in answer) return "is left";
  if ("other_request" in answer) return "chats";
  if (answer.next_phase === "generating" && phase !== "generating") return "is made";
  if (Object.keys(answer.draft_data_updates).length > 0) return "is changed";
  return answer.next_phase === phase ? "asks" : answer.next_phase;
}

test.each([
  [
    "done",
    "yes · ok · so cute · 👍 · ❤️❤️ · love it · Thanks! · great, thank you · not bad · no changes · keep it",
  ],
  [
    "done",
    "I'm happy with this version · so cute, my mum will love it · can't be better · exactly what I wanted",
  ],
  [
    "done",
    "好的 · 可以 · 嗯嗯 · 太可爱了 · 谢谢你 · 不错 · 就这样吧 · 不用改了 · 哈哈太好笑了 · 太謝謝你了 · 辛苦了 · 就用这个 · 太像了哈哈哈",
  ],
  ["done", "这只猫特别可爱 · 从没见过这么漂亮的猫 · I have never seen such a cute cat"],
  [
    "publishing",
    "Publish it! · post it to moments · yes, share it with my friends · can you post this on TikTok?",
  ],
  [
    "publishing",
    "save it to my phone · 发布吧 · 发朋友圈 · post it on my blog · 发到时光 · 分享给朋友 · 下载 · 发给我妈 · 可以，发吧 · 怎么保存",
  ],
  [
    "is made",
    "redo · try again · another one · I don't like it, try again · 重做 · 再来一个 · 不满意，重做 · 不行，重新弄一个 · 换一个版本",
  ],
  [
    "is changed",
    "make the cat bigger · it's too dark · add music · Could the cat be bigger? · 16:9 please · slower",
  ],
  [
    "is changed",
    "love it, but the dog should be white · Don't publish, the cat is too small · without the hat · nice but a little too short",
  ],
  [
    "is changed",
    "太暗了 · 换个背景怎么样？ · 好是好，就是猫太小了 · 能不能亮一点？ · 不要帽子 · 改成横屏 · 慢一点 · 给猫戴个帽子",
  ],
  [
    "asks",
    "no · I don't like it · hmm · change it · make it better · 👎 · start · don't publish it · Mum's coming · ???",
  ],
  ["asks", "turn off the lights · we need more time · 别忘了明天开会 · 太晚了 · 多喝水 · 我要换工作了"],
  ["asks", "不满意 · 不好看 · 改一下 · 嗯… · 等等 · 先别发 · 感觉怪怪的 · 不行 · 不喜欢这个颜色"],
  [
    "done",
    "I'd like to keep it · I would love to keep this one · my mum would love this · 现在就完美了 · 这下就好了",
  ],
  ["is made", "I'd like another one · I'd love a new version · it would be nice to have one more"],
  ["is changed", "I'd like the cat to be white · it would be great if the cat danced"],
  [
    "asks",
    "I'd like a dog in it · I'd love some music · there is no music · 如果有音乐就完美了 · 就是没有音乐",
  ],
  ["asks", "change the music · another song please · change the music to jazz · 换个音乐 · 换一首歌"],
  [
    "is left",
    "cancel · never mind · actually no · I changed my mind · 算了 · 取消 · 不要了 · 还是算了吧 · nah forget it · 算了不弄了",
  ],
  [
    "chats",
    "What's the weather like tomorrow? · cute! how much was it? · Good morning · make another video · write a blog post",
  ],
  ["chats", "明天天气怎么样 · 打开钱包 · 我的余额是多少 · 做个PPT"],
])("a finished video %s: %s", async (outcome, texts) => {
  // A row is one test, so the text is given as the message to show which of its sentences failed.
  // The texts may hold commas, but not the separating dot.
  for (const text of texts.split(" · ")) expect(await outcomeOf(text, "reviewing", CAT), text).toBe(outcome);
});

// The same word depends on the draft: "start" makes the video once there is a topic, and only asks
// while the draft is empty. "ok" and "thanks", which finish a video under review, do not start a
// planned one.
test.each([
  [
    "is made",
    CAT,
    "yes please start · go go go · that's it, go · thats all thank you start now please · 没了，开始吧 · 开始吧谢谢 · 可以了开始吧",
  ],
  [
    "asks",
    {},
    "hold on · hang on a sec · your choice · not yet · idk · I don't know · dont know yet · I don't know what to make · you decide · whatever · no wait, don't start",
  ],
  ["asks", {}, "不知道 · 不用了谢谢 · 随便 · 还没想好 · 让我想想 · 你看着办吧 · 先别开始 · 等一下"],
  [
    "is made",
    CAT,
    "Start! · generate · let's go · lets go · im ready · Great, let's do it · ready · 开始 · 可以，开始吧！ · 好了 · 好 · 開始 · 好的，開始吧 · 準備好了",
  ],
  ["asks", {}, "start · go · 好 · 开始 · ok · thanks · haha · 👍 · 谢谢 · make a video · 做个视频"],
  ["asks", CAT, "thanks · ok · no · 嗯嗯 · 没有了 · 对，就这样 · 好了，谢谢 · 谢谢，好了 · 不用了 · publish"],
  [
    "is left",
    CAT,
    "cancel · stop · Actually, no. · never mind · forget the video · I didn't ask for a video · go back · 算了 · 取消 · 不做了 · 视频算了 · 我没要做视频",
  ],
  [
    "chats",
    {},
    "What do you suggest? · hello · What's my balance? · 你能做什么？ · Remind me at nine · 提醒我明天9点吃药 · 打开钱包 · 要多少钱",
  ],
  [
    "is changed",
    {},
    "a cat walks on the beach · a wait at the bus stop · 随便画的猫 · My wallet · my new product · 介绍海边的民宿，要用我的声音配音 · what a cat dreams of · 一只猫在海边散步",
  ],
  [
    "is changed",
    CAT,
    "How about my balance as a tightrope walker? · make it sunset · 好的，再加一只狗 · no hat",
  ],
])("a planned video %s: %j %s", async (outcome, draft, texts) => {
  // The phase follows from the draft: with a topic the task is in planning, without one it is
  // still discovering.
  const phase = "topic" in draft ? "planning" : "discovering";
  for (const text of texts.split(" · ")) expect(await outcomeOf(text, phase, draft), text).toBe(outcome);
});

// While the video is being generated, a wish such as "a dog instead" changes nothing, but the user
// can still leave or ask for something else. From paused or failed, going on leads back to
// generating, which outcomeOf calls "is made".
test.each([
  ["generating", "a dog instead", "asks"],
  ["generating", "取消", "is left"],
  ["generating", "What's my balance?", "chats"],
  ["generating", "draw me a picture of a dinosaur cake", "chats"],
  ["generating", "做一个上海旅游的PPT", "chats"],
  ["generating", "remind me to call mum at 5", "chats"],
  ["paused", "continue", "is made"],
  ["paused", "继续吧", "is made"],
  ["failed", "try again", "is made"],
])("a video that is %s, '%s': %s", async (phase, text, outcome) => {
  expect(await outcomeOf(text, phase, CAT)).toBe(outcome);
});

test("a description becomes the topic, and settings never do", async () => {
  const updates = async (text: string, draft = {}) =>
    (await answerVideoTask(text, "planning", draft)).draft_data_updates;
  // A look alone says nothing of what the video shows, so it must not become the topic.
  expect(await updates("写实的画面")).not.toHaveProperty("topic");
  expect(await updates("横屏，8 秒，不要配音")).not.toHaveProperty("topic");
  expect(await updates("a cartoon cat")).toMatchObject({
    topic: "a cartoon cat",
    style_keywords: ["cartoon"],
  });
  // Only the first clause is the description; the rest are settings and stay out of topic and
  // brief. The 8 seconds asked for are kept in requested_duration, while duration becomes 10.
  // toEqual also proves that no further detail is added.
  expect(await updates("一只猫在海边散步，横屏，8 秒，不要配音")).toEqual({
    topic: "一只猫在海边散步",
    creative_brief: "一只猫在海边散步",
    subject: "一只猫",
    subjects: ["一只猫"],
    scene: "海边",
    scene_keywords: ["海边"],
    aspect_ratio: "16:9",
    duration: 10,
    requested_duration: 8,
    voiceover_needed: false,
  });
  // "Landscape!" in a sentence of its own is a format. In "a landscape with a lake" below, the
  // same word is the scene.
  expect(await updates("A surfing puppy. Landscape!")).toMatchObject({
    topic: "A surfing puppy",
    aspect_ratio: "16:9",
  });
  expect(await updates("a cat on a skateboard, square, 10 seconds")).toMatchObject({ aspect_ratio: "1:1" });
  expect(await updates("a landscape with a lake")).not.toHaveProperty("aspect_ratio");
  // Where both formats are named, the wanted one counts wherever it stands: first in "landscape,
  // not portrait", last in "Change portrait to landscape". "not vertical" names only the refused
  // one and still gives 16:9.
  for (const text of [
    "Make it landscape, not portrait",
    "make it landscape and slower please",
    "not vertical",
    "改成横屏，不要竖屏",
    "不要竖的要横的",
    "Change portrait to landscape",
  ])
    expect(await updates(text), text).toMatchObject({ aspect_ratio: "16:9" });
  // The 5 seconds are named only to be rejected, so taking the first figure would be wrong.
  for (const text of ["5 seconds is too short, make it 10 seconds", "不是5秒，是10秒"])
    expect(await updates(text), text).toMatchObject({ duration: 10 });
  // Praise for the music is no wish for any.
  expect(await updates("I'm happy with the music", CAT)).not.toHaveProperty("music_type");
  // Only the music changes: the request must not end up in the brief as part of the story.
  for (const text of ["Can it have music?", "put some music in", "加首歌"])
    expect(await updates(text, CAT), text).toEqual({ music_type: "any" });
  // The topic is already set, so the hat goes on a new line of the brief, and the style goes to
  // the keywords without being repeated there.
  expect(await updates("It wears a hat, anime style", CAT)).toEqual({
    creative_brief: "a cat (貓)\nIt wears a hat",
    style_keywords: ["anime"],
  });
  // These contain words for music or voice but set neither. 热带音乐, "tropical music", even holds 带
  // before 音乐, as a request for music would. They are added to the story word for word.
  for (const text of ["add a music teacher", "不要摇滚乐队", "热带音乐", "找回我的声音"])
    expect(await updates(text, CAT)).toEqual({ creative_brief: `a cat (貓)\n${text}` });
});

test.each([
  ["加点欢快的音乐", "upbeat"],
  ["add piano music", "piano"],
  ["配上温柔的钢琴", "piano"],
  ["with warm music", "piano"],
  ["配个音乐", "any"],
  ["add some romantic music", "any"],
  ["加点BGM", "any"],
  ["配爵士乐", "any"],
  ["带背景音乐", "any"],
  ["不要爵士乐", "none"],
  ["不要BGM", "none"],
  ["不需要背景音乐", "none"],
  ["remove the music", "none"],
  ["别配钢琴", "none"],
  ["不要钢琴，要欢快的音乐", "upbeat"],
])("'%s' is mixed into the finished clip, and makes no other", async (text, music_type) => {
  // The clip goes back from done to reviewing, not to generating. A kind without a value of its
  // own, such as jazz, becomes "any", and refusing one kind without naming another gives "none".
  expect(await answerVideoTask(text, "done", { ...CAT, music_url: "jazz.mp3" })).toMatchObject({
    next_phase: "reviewing",
    draft_data_updates: { music_type },
  });
});

test.each(["加上我的声音", "把我的声音加到视频里", "can you add my voice to the video"])(
  "'%s' is done to the finished clip, too",
  async (text) => {
    // The voice is handled like the music: the phase stays reviewing, so no new video is started.
    expect(await answerVideoTask(text, "reviewing", CAT)).toMatchObject({
      next_phase: "reviewing",
      draft_data_updates: { voiceover_needed: true },
    });
  },
);

test("a request for another task offers the switch with what it was about, and leaves the draft alone", async () => {
  const answer = await answerVideoTask("帮我写一篇博客", "planning", CAT);
  // The offer has exactly two actions in this order, as toMatchObject compares arrays by length
  // and position.
  expect(answer).toMatchObject({
    task_mismatch: true,
    inline_actions: [{ action: "switch_task", task_type: "blog" }, { action: "dismiss" }],
    draft_data_updates: {},
  });
});

/** A language model that answers the same whatever it is asked. */
const answering = (reply: object | Error) => () => ({
  // The stub answers with JSON text, as complete is expected to, or rejects when it is given an
  // Error. It is wrapped in a function because the model is handed over as a getter. stream yields
  // nothing.
  complete: async () => (reply instanceof Error ? Promise.reject(reply) : JSON.stringify(reply)),
  stream: async function* () {},
});

// The model's word is not always carried out. "keep" ends the review, but "redo" and "start" leave
// the phase as it is, and so does "leave" while the video is being generated. An unknown answer
// and a failing model end the same way.
test.each([
  ["reviewing", { answer: "keep" }, { next_phase: "done" }],
  ["reviewing", { answer: "leave" }, { leaves_task: true }],
  // What is paid for is put to the user.
  ["reviewing", { answer: "redo" }, { next_phase: "reviewing", draft_data_updates: {} }],
  ["planning", { answer: "start" }, { next_phase: "planning", draft_data_updates: {} }],
  ["generating", { answer: "talk" }, { other_request: true }],
  ["generating", { answer: "leave" }, { next_phase: "generating", draft_data_updates: {} }],
  ["reviewing", { answer: "hack" }, { next_phase: "reviewing", draft_data_updates: {} }],
  ["reviewing", new Error("down"), { next_phase: "reviewing", draft_data_updates: {} }],
])("in %s, a model that says %j", async (phase, reply, expected) => {
  // The text is the same in all cases, so the outcome depends on the phase and the model's reply
  // alone.
  expect(await answerVideoTask("My gran is over the moon", phase, CAT, answering(reply))).toMatchObject(
    expected,
  );
});

test("the model adds to a brief only what it can quote the user for", async () => {
  // Each setting pairs a value with the user's words that are meant to support it; the story is
  // itself the quotation.
  const brief = {
    answer: "change",
    story: "the smell of bread",
    settings: {
      aspect_ratio: ["9:16", "for my TikTok"],
      seconds: [60, "a minute"],
      music_type: ["piano", "piano"],
    },
  };
  // The sentence contains "the smell of bread" and "for my TikTok", but neither "a minute" nor
  // "piano". So the story and 9:16 are kept, and the length and the music are dropped.
  const said = "So I was thinking the smell of bread, you know, for my TikTok";
  expect((await answerVideoTask(said, "planning", {}, answering(brief))).draft_data_updates).toEqual({
    topic: "the smell of bread",
    creative_brief: "the smell of bread",
    aspect_ratio: "9:16",
  });
});

test.each([
  ["背景里加上さくら这几个字", /说「开始」/],
  ["赤いドレスの女の子が桜の下で踊る", /Say "start"/],
  ["ピアノの音楽で", /Say "start"/],
])("'%s' is answered in a language that its writer reads", async (text, reply) => {
  // The first text is Chinese with one Japanese word and gets a Chinese reply. The other two are
  // Japanese and get an English one, even where 女 and 子 are also Chinese characters.
  expect((await answerVideoTask(text, "planning", CAT)).reply_to_user).toMatch(reply);
});
