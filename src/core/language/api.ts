import { callApi } from "../backend/callApi";
import { type Row, supabase } from "../backend/client";
import { unwrap } from "../backend/outcome";

/**
 * `from` and `to` are interface codes or speech locales such as "en-US"; `from` may be "auto". `saidIn` is the
 * id of the call in which the user has just said the text, and lends their cloned voice to it there.
 */
export function translateText(text: string, from: string, to: string, saidIn?: string) {
  return callApi("translate", { text, from_lang: from, to_lang: to, said_in: saidIn });
}

export function readProfileLanguage(userId: string) {
  return supabase.from("user_profiles").select("language").eq("user_id", userId).maybeSingle();
}

export function saveProfileLanguage(userId: string, language: string) {
  return supabase.from("user_profiles").update({ language }).eq("user_id", userId);
}

export function readUiStrings(code: string) {
  return supabase.from("ui_translations").select("key, value").eq("language", code);
}

/** The part of a language's cache that is worth downloading at once. */
export function readStartingTranslations(code: string) {
  return supabase.rpc("starting_translations", { p_target_lang: code }, { get: true });
}

export type Translation = Pick<Row<"runtime_translations">, "source_text" | "translated_text">;

/** Texts asked for later wait for the reply, so it has a limit. */
const FIND_TIMEOUT_MS = 10_000;

export function findTranslations(code: string, texts: string[]) {
  return unwrap(
    supabase
      .rpc("find_translations", { p_target_lang: code, p_source_texts: texts })
      .abortSignal(AbortSignal.timeout(FIND_TIMEOUT_MS)),
  );
}

/** The backend accepts only translations that "translate" has really produced. */
export async function shareTranslations(code: string, translations: Translation[]) {
  if (translations.length === 0) return;
  const rows = translations
    .map((translation) => ({ source_lang: "en", target_lang: code, ...translation }))
    // In one order, or two users who are the first to see a screen might block each other.
    .sort((a, b) => (a.source_text < b.source_text ? -1 : 1));
  await supabase
    .from("runtime_translations")
    .upsert(rows, { onConflict: "source_lang,target_lang,source_text" });
}
