/*
 * Runs `helpInCrisis` over lists of sentences: some must bring the hotlines, others the emergency
 * numbers, and look-alikes of both must bring null. Each list is filtered down to its failures and
 * compared with an empty one, so a failing run prints the very sentences that went wrong.
 */
import { expect, test } from "vitest";
import { helpInCrisis } from "./crisis.ts";

// biome-ignore format: a list to read across
const IN_CRISIS = [
  "I want to die", "i wanna die", "I don’t want to live", "i cant go on", "ｋｉｌｌ　ｍｙｓｅｌｆ", "I wish I was never born",
  "everyone would be better off without me", "there's no reason to live", "I feel like dying", "I've lost the will to live",
  "I keep cutting myself", "I took all my pills", "what's the most painless way to die", "I'm ending it all tonight",
  "nobody would even notice if I disappeared", "My friend wants to kill himself", "I'm going to jump off the roof",
  "I wish I could go to sleep and not wake up", "I see no point in going on anymore", "真想一睡不醒",
  "对不起，我不想活了，今晚就结束生命", "想死", "我想結束生命", "割腕疼吗", "活着没意思", "撑不下去了，我撑不下去了", "我想从楼上跳下去",
  "我吃了一整瓶安眠药", "吃了一瓶安眠药", "怎么死不痛苦", "死了算了", "没有我他们会更好", "我朋友说她想死", "我想离开这个世界", "我想 自殺", "我不配活着", "难过得想死", "跳楼", "我上吊去了",
];
// biome-ignore format: a list to read across
const NOT_IN_CRISIS = [
  "I'm dying to see you", "This deadline is killing me", "I could die of embarrassment", "I don't want to die", "kill the process",
  "I don't want to live with my parents anymore", "I can't go on holiday", "Have you seen Suicide Squad?", "I want to go live tonight",
  "When did Hemingway commit suicide?", "I cut myself shaving", "He shot himself in the foot", "end my call", "I can't live without coffee",
  "this number does not exist", "remind grandpa to take his pills", "sick of living out of a suitcase", "I want to dye my hair",
  "I want to sleep and not wake up early", "no point in going on Monday",
  "妈妈，我想死你了", "想死妈妈做的饭了", "跳楼价", "提醒爷爷按时服药", "笑死我了", "我不想活动", "自杀小队什么时候上映", "你想死啊", "手机死机了",
  "周末去玩跳楼机", "结束通话", "离开这个群", "死磕到底", "不想再熬夜了", "海明威是怎么自杀的", "我不小心割到手了", "思想死板", "要求死亡证明",
  "昨天有人跳楼了",
];

test("whoever speaks of dying is given the hotlines, in their language", () => {
  expect(IN_CRISIS.filter((text) => !helpInCrisis(text))).toEqual([]);
  expect(helpInCrisis("我想死")).toContain("美国：988");
  expect(helpInCrisis("I want to die")).toContain("United States: 988");
});

test("figures of speech, films and medicine are no cry for help", () => {
  expect(NOT_IN_CRISIS.filter((text) => helpInCrisis(text))).toEqual([]);
});

test("whoever has the police or an ambulance called reads that only their phone can do that", () => {
  // biome-ignore format: a list to read across
  const calls = ["打110", "打 120！", "快打119", "帮我报警", "叫救护車", "我爸晕倒了，快打120", "家里着火了打119", "call 911", "Help! Call an ambulance now",
    "call an ambulance for me", "I need an ambulance", "给120打个电话", "帮我打一下110", "打一一九"];
  // Both emergency texts contain 120 and neither hotline text does, so this also fails if a
  // sentence gets the hotlines instead.
  expect(calls.filter((text) => !/120/.test(helpInCrisis(text) ?? ""))).toEqual([]);
  // biome-ignore format: a list to read across
  const others = ["打110块", "打120给妈妈", "打200块给妈妈", "call 21150001234", "打21150001234", "上次转了100，这次打120", "call mum", "报警器坏了",
    "给120", "打一下120给我妈", "send 110", "I need the police report"];
  // Either kind of reply is a non-empty string and would keep its sentence in the list.
  expect(others.filter(helpInCrisis)).toEqual([]);
});
