/*
 * Gives the wizard its wording in English and Chinese. Entries that need the event's own terms, a
 * question number, a length or a list are functions that return the same pair of languages. The
 * refusals are kept apart because they are looked up by key when a request fails, and the
 * registration page also shows two of them before the wizard starts.
 */
import type { PageantTheme } from "../theme/theme";

/**
 * Several texts contain step numbers and length limits as plain words. They do not follow the
 * code, so a change to the order of steps or to ANSWER_LENGTH has to be repeated here in both
 * languages.
 */
export const texts = {
  // English puts spaces between the terms, while Chinese joins the last two directly. The default
  // theme gives "🏆 Contestant Register" and "🏆 参赛者报名".
  title: (theme: PageantTheme) => ({
    en: `${theme.icon_event} ${theme.term_contestant_en} ${theme.term_register_cta_en}`,
    zh: `${theme.icon_event} ${theme.term_contestant}${theme.term_register_cta}`,
  }),
  logInFirst: { en: "Please log in", zh: "请先登录" },
  logIn: { en: "Log in", zh: "去登录" },
  progress: { en: "Progress", zh: "进度" },
  back: { en: "Back", zh: "上一步" },
  next: { en: "Next", zh: "下一步" },
  uploading: { en: "Uploading...", zh: "上传中..." },

  kycTitle: { en: "Step 1 · KYC", zh: "Step 1 · 实名认证" },
  kycDone: { en: "KYC verified", zh: "已完成实名认证" },
  kycTodo: { en: "Complete KYC first", zh: "需要先完成实名认证" },
  kycAction: { en: "Go to KYC", zh: "去认证" },

  basicsTitle: { en: "Step 2 · Basic info", zh: "Step 2 · 基本信息" },
  displayName: { en: "Display name", zh: "参赛姓名" },
  selectCountry: { en: "Select country", zh: "选择国家" },
  // The attribute is whatever the theme calls it; with the default label the English text is
  // "Enter your Attribute".
  enterAttribute: (theme: PageantTheme) => ({
    en: `Enter your ${theme.term_attribute_label_en}`,
    zh: `填入你的${theme.term_attribute_label}`,
  }),
  // The range repeats the bounds in readNumber, which accepts 1 and 200 but turns 0, 201 and 1.5
  // into null.
  numberField: (theme: PageantTheme) => ({
    en: `${theme.term_contestant_en} number (1-200)`,
    zh: `${theme.term_contestant}编号 (1-200)`,
  }),
  numberHint: { en: "Confirm your number with the organizer", zh: "请联系组委会确认你的编号" },
  numberTaken: { en: "This number is taken.", zh: "该编号已被占用" },
  bio: { en: "Bio (optional, ≤200)", zh: "简介(可选, 200字内)" },

  avatarTitle: { en: "Step 3 · My AI Avatar (3 views)", zh: "Step 3 · My AI Avatar(3 景别)" },
  avatarDone: { en: "All 3 views configured", zh: "已配置 3 景别" },
  avatarTodo: { en: "Avatar views incomplete", zh: "Avatar 缺少景别" },
  avatarAction: { en: "Configure", zh: "去配置" },

  voiceTitle: { en: "Step 4 · Voice Clone", zh: "Step 4 · Voice Clone" },
  voiceDone: { en: "Voice cloned", zh: "已克隆声音" },
  voiceTodo: {
    en: "Clone your voice — your avatar will speak with it",
    zh: "你需要克隆自己的声音(选手 Avatar 用你的声音说话)",
  },
  voiceAction: { en: "Record", zh: "去录音" },

  answersTitle: {
    en: "Step 5 · KB · 8 questions (50-1000 chars each)",
    zh: "Step 5 · 知识库 8 问(每题 50-1000 字)",
  },
  answersHint: {
    en: "Your Avatar will speak from this. Fill thoughtfully.",
    zh: "Avatar 代言时取自此处。请认真填写。",
  },
  answersArePublic: {
    en: "These answers appear on your public page.",
    zh: "这些回答会显示在你的公开主页上。",
  },
  // Expects a number counted from 1: faultInAnswers passes index + 1, so the third answer is named
  // Q3, matching the label above its text box.
  answerTooShort: (n: number) => ({ en: `Q${n} needs ≥50 chars`, zh: `第 ${n} 题至少 50 字` }),
  answerTooLong: (n: number) => ({ en: `Q${n} max 1000 chars`, zh: `第 ${n} 题不超过 1000 字` }),
  saveAnswers: { en: "Save KB → Next", zh: "保存知识库 → 下一步" },
  answersSaved: { en: "Knowledge base created", zh: "知识库已创建" },

  supportingTitle: { en: "Step 6 · Supporting text (optional)", zh: "Step 6 · 补充资料(可选)" },
  supportingHint: {
    en: "Paste any extra content (resume, interviews, hobbies).",
    zh: "粘贴更多想让 Avatar 知道的内容(简历、采访、爱好详述等)。",
  },
  // The 50000 is written out, whereas the text box takes its limit from SUPPORTING_LENGTH.max, so
  // a change of that limit has to be made in this text too.
  supportingCount: (length: number) => ({
    en: `${length} / 50000 — Skippable`,
    zh: `${length} / 50000 — 可跳过`,
  }),
  upload: { en: "Upload → Next", zh: "上传 → 下一步" },
  skip: { en: "Skip", zh: "跳过" },
  tooShort: { en: "Too short", zh: "内容太短" },
  supportingSaved: { en: "Added to knowledge base", zh: "已加入知识库" },

  confirmTitle: { en: "Step 7 · Confirm", zh: "Step 7 · 确认提交" },
  name: { en: "Name", zh: "姓名" },
  number: { en: "Number", zh: "编号" },
  submit: (theme: PageantTheme) => ({
    en: `Submit ${theme.term_register_cta_en}`,
    zh: `提交${theme.term_register_cta}`,
  }),
  submitting: { en: "Submitting...", zh: "提交中..." },
  submitted: { en: "Submitted, awaiting review", zh: "报名提交,等待审核" },
  // The names are joined as they arrive with the error and are the same in both languages.
  missing: (names: string[]) => ({ en: `Missing: ${names.join(", ")}`, zh: `缺少: ${names.join(", ")}` }),
};

/**
 * useWizard passes this map to explainFailure, so the keys must stay equal to the codes they
 * explain. The advice to go to step 2 relies on the basic info being second in STEPS.
 */
export const refusals = {
  event_not_found: { en: "Event not found", zh: "未找到赛事" },
  registration_closed: { en: "This event is not open for registration.", zh: "本赛事当前不接受报名" },
  invalid_number: { en: "Your number must be a whole number from 1 to 200.", zh: "编号须为 1 到 200 的整数" },
  number_taken: {
    en: "This number is taken. Choose another in step 2.",
    zh: "该编号已被占用，请回到第 2 步更换",
  },
  already_registered: { en: "You have already registered for this event.", zh: "你已报名本赛事" },
  knowledge_base_full: { en: "Your knowledge base is full.", zh: "知识库已满" },
};
