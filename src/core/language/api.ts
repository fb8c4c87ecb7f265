import { callApi } from "../backend/callApi";
import { supabase } from "../backend/client";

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

export function readRuntimeTranslation(code: string, text: string) {
  return supabase
    .from("runtime_translations")
    .select("translated_text")
    .match({ source_lang: "en", target_lang: code, source_text: text })
    .maybeSingle();
}

/** The backend accepts only a translation that "translate" has really produced. */
export function shareRuntimeTranslation(code: string, text: string, translated: string) {
  return supabase
    .from("runtime_translations")
    .upsert(
      { source_lang: "en", target_lang: code, source_text: text, translated_text: translated },
      { onConflict: "source_lang,target_lang,source_text" },
    );
}
