/*
 * Holds a complete starting theme for each contest type and decides when choosing a type may apply
 * one. Each preset spreads the default theme first and then overrides what differs, so a field it
 * doesn't name keeps the default. themeForType compares the current theme with all the presets in
 * one normalized spelling, which lets it swap an untouched preset and keep the admin's edits.
 */
import { DEFAULT_PAGEANT_THEME, type PageantTheme, readTheme } from "../../theme/theme";
import type { ContestType, ThemeConfig } from "../form/eventForm";

/**
 * Must be spread after the default theme, or the default's button texts and prefix would win.
 */
const APPLY = { term_register_cta: "申请参赛", term_register_cta_en: "Apply", term_number_prefix: "No." };
/**
 * The same object sits in both the pageant and talent tiers, so changing it changes both.
 */
const ASK_A_QUESTION = { type: "async_question", label: "问 TA 一个问题", price_quon: 0.1, unit: "per_item" };

/**
 * The Record type demands a preset for each contest type, so adding a type to the form's enum
 * fails to compile until it has one here.
 */
export const PAGEANT_THEME_PRESETS: Record<ContestType, PageantTheme> = {
  pageant: {
    ...DEFAULT_PAGEANT_THEME,
    term_event: "选美大赛",
    term_event_en: "Pageant",
    term_contestant: "选手",
    term_register_cta: "参赛报名",
    term_attribute_label: "国家",
    term_attribute_label_en: "Country",
    icon_event: "👑",
    icon_contestant: "🌍",
    show_country_flag: true,
    kb_questions: [
      "你的国家 / 城市 / 成长背景?",
      "你为什么参赛?",
      "你的人生价值观?",
      "教育背景 / 学历 / 专业?",
      "你的爱好和才艺?",
      "如果你获奖, 你会做什么?",
      "你想对世界说的话(关注的公益方向)?",
      "给所有粉丝的一段话?",
    ],
    interaction_tiers: [
      { type: "group_chat", label: "群聊入场", price_quon: 0.05, unit: "per_min" },
      ASK_A_QUESTION,
      { type: "realtime_1on1", label: "1on1 视频通话", price_quon: 1, unit: "per_min" },
    ],
  },
  talent: {
    ...DEFAULT_PAGEANT_THEME,
    ...APPLY,
    term_event: "才艺大赛",
    term_event_en: "Talent Show",
    term_contestant_en: "Performer",
    term_attribute_label: "才艺类型",
    term_attribute_label_en: "Talent Type",
    icon_event: "🎭",
    icon_contestant: "🎨",
    kb_questions: [
      "你的才艺类型 / 主攻方向?",
      "什么时候开始接触这门才艺?",
      "你最想展示什么作品?",
      "你的训练 / 经历 / 比赛背景?",
      "你的灵感来源?",
      "如果获奖, 你会怎么继续?",
      "你想对评委说的话?",
      "给所有粉丝的一段话?",
    ],
    interaction_tiers: [
      { type: "group_chat", label: "群聊看表演", price_quon: 0.05, unit: "per_min" },
      ASK_A_QUESTION,
      { type: "realtime_1on1", label: "1on1 表演包场", price_quon: 2, unit: "per_min" },
    ],
  },
  singing: {
    ...DEFAULT_PAGEANT_THEME,
    ...APPLY,
    term_event: "歌咏比赛",
    term_event_en: "Singing Contest",
    term_contestant: "歌手",
    term_contestant_en: "Singer",
    term_attribute_label: "曲风",
    term_attribute_label_en: "Genre",
    icon_event: "🎤",
    icon_contestant: "🎵",
  },
  presidential: {
    ...DEFAULT_PAGEANT_THEME,
    term_event: "竞选拉票",
    term_event_en: "Campaign",
    term_contestant: "候选人",
    term_contestant_en: "Candidate",
    term_register_cta: "登记参选",
    term_attribute_label: "选区",
    term_attribute_label_en: "District",
    icon_event: "📊",
    icon_contestant: "🗳️",
  },
  general: { ...DEFAULT_PAGEANT_THEME, term_event: "比赛" },
};

/** A stored theme comes back with its keys in another order; reading it restores theirs. */
const spelledOut = (theme: unknown) => JSON.stringify(readTheme(theme));

/** The type's preset in place of an empty theme or an unedited preset. An edited theme stays. */
export function themeForType(type: ContestType, theme: ThemeConfig): ThemeConfig {
  // The match is against every preset, not just that of the previous type. A pageant preset
  // becomes the talent one when talent is chosen, but with a single term reworded it matches none
  // and is kept.
  const isPreset = Object.values(PAGEANT_THEME_PRESETS).map(spelledOut).includes(spelledOut(theme));
  // The shared preset object itself is returned, so callers must copy it before changing a field,
  // as the theme editor does.
  return isPreset || Object.keys(theme).length === 0 ? PAGEANT_THEME_PRESETS[type] : theme;
}
