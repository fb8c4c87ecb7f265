/*
 * Maps handler names to functions that answer a request on the device. The settings handlers
 * change something only for a result that has just arrived, but reply at every showing; the
 * queries read current figures each time. Failures take two ways: the balance query catches its
 * own and answers with a text, while the VIP queries reject and leave the fallback to
 * `InlineCompletion`.
 */
import { currentUserId } from "@/core/auth/session";
import { firstText } from "@/core/intents/intentResult";
import { saveLanguage } from "@/core/language/currentLanguage";
import { pickText, type Text } from "@/core/language/text";
import { emitAppEvent } from "@/platform/appEvents";
import { readDirectMemberLevels, readNaturalLevel, readNominations, readStanding, readWallet } from "./api";
import { balanceLanguage, balanceReply } from "./balanceReply";
import { textRule, texts } from "./texts";
import { adviceReply, nominationsReply, statusReply, teamReply } from "./vipReplies";

function themeOfMode(mode = ""): "light" | "dark" {
  // Anything not recognised as light, a missing mode included, means dark.
  return /light|白|浅/i.test(mode) ? "light" : "dark";
}

/** The code for a language given by name or by code. */
function languageOfName(name = ""): string {
  const text = name.trim().toLowerCase();
  // The `^` binds only to "zh"; the other words match anywhere. So "zh-TW", "中文" and "Simplified
  // Chinese" all give "zh".
  if (/^zh|中|chinese/.test(text)) return "zh";
  if (/^en|english|英/.test(text)) return "en";
  // Other names pass through trimmed and in lower case: " FR " gives "fr". Only an empty one
  // becomes "en".
  return text || "en";
}

interface InlineRequest {
  params: Record<string, unknown>;
  userText: string;
  /** The interface language. */
  lang: string;
  /** False when an old result is shown again: its setting must not overwrite later choices. */
  justArrived: boolean;
  setTheme: (theme: "light" | "dark") => void;
}

type InlineHandler = (request: InlineRequest) => string | Promise<string>;

const applyTheme: InlineHandler = ({ params, justArrived, setTheme, lang }) => {
  const theme = themeOfMode(firstText(params, "mode"));
  if (justArrived) setTheme(theme);
  return pickText(theme === "dark" ? texts.darkMode : texts.lightMode, textRule, lang);
};

const applyLanguage: InlineHandler = async ({ params, justArrived }) => {
  const lang = languageOfName(firstText(params, "lang"));
  if (justArrived) {
    const lasts = await saveLanguage(lang);
    // Sent even when saving did not last, so that listeners still switch now; the reply then says
    // that the choice was not kept.
    emitAppEvent("zumi:lang-change", { lang });
    // `lang` is the newly chosen language here, not the interface's, so the reply already speaks
    // it.
    if (!lasts) return pickText(texts.languageNotSaved, textRule, lang);
  }
  return lang === "zh" ? "✅ 已切换为中文" : `✅ Switched to ${lang.toUpperCase()}`;
};

const queryBalance: InlineHandler = async ({ userText, lang }) => {
  // Settled before the read, so that the failure text uses the same language as the answer.
  const side = balanceLanguage(userText, lang);
  try {
    const userId = await currentUserId();
    return (userId ? balanceReply(await readWallet(userId)) : texts.signInForBalance)[side];
  } catch (error) {
    console.error("[assistant/intents] the balance was not read:", error);
    return texts.balanceFailed[side];
  }
};

/** A failed read rejects, so that the bubble keeps the result's own text instead of showing wrong figures. */
function vipQuery(
  answer: (userId: string, params: InlineRequest["params"]) => Promise<Text>,
  signedOut = texts.signIn,
): InlineHandler {
  return async ({ params, lang }) => {
    // A signed-out user gets the sign-in text before any figures are read.
    const userId = await currentUserId();
    return pickText(userId ? await answer(userId, params) : signedOut, textRule, lang);
  };
}

const readCircle = (userId: string) => Promise.all([readStanding(userId), readDirectMemberLevels()]);

const queryStatus = vipQuery(async (userId) => {
  // All three reads run at once, and one failure rejects the whole reply. The nesting follows the
  // pair that `readCircle` gives.
  const [[standing, members], naturalLevel] = await Promise.all([
    readCircle(userId),
    readNaturalLevel(userId),
  ]);
  return statusReply(standing, naturalLevel, members);
}, texts.signInForStatus);

const queryTeam = vipQuery(async (userId) => {
  const [{ vip_level }, members] = await readCircle(userId);
  return teamReply(vip_level, members);
});

const queryAdvice = vipQuery(async (userId) => {
  const [{ vip_level }, members] = await readCircle(userId);
  return adviceReply(vip_level, members);
});

/**
 * The user's id is needed twice: to select the rows, and to tell in each whether the user was the
 * nominator.
 */
const queryNominations = vipQuery(async (userId, params) =>
  nominationsReply(await readNominations(userId, firstText(params, "role")), userId),
);

export const intentHandlers = new Map<string, InlineHandler>([
  ["settings.theme.set", applyTheme],
  ["settings.language.set", applyLanguage],
  ["wallet.balance.query", queryBalance],
  ["vip.status.query", queryStatus],
  ["vip.team.query", queryTeam],
  ["vip.advice.query", queryAdvice],
  ["vip.nominations.query", queryNominations],
]);
