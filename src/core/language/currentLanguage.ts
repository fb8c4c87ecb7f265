import { createLatest } from "../async/latest";
import { observable } from "../async/observable";
import { currentUserId } from "../auth/session";
import { readProfileLanguage, saveProfileLanguage } from "./api";
import { detectSupportedLanguage } from "./languageCodes";

const language = observable(detectSupportedLanguage());
const profileReads = createLatest();

/** Writes go one after another, so the last choice is the one that stays. */
let saving = Promise.resolve();

export const currentLanguage = language.get;
export const watchLanguage = language.subscribe;

/** Switches the interface without storing the choice. A profile read under way cannot undo it. */
export function switchLanguage(code: string): void {
  profileReads.cancel();
  language.set(code);
}

function save(code: string): Promise<void> {
  saving = saving
    .then(async () => {
      const userId = await currentUserId();
      if (userId) await saveProfileLanguage(userId, code);
    })
    .catch((error) => console.warn("[core/language] the language was not stored:", error));
  return saving;
}

export function setLang(code: string): Promise<void> {
  switchLanguage(code);
  return save(code);
}

/** Follows the language in the user's profile; a profile without one gets the device's. */
export async function syncProfileLanguage(userId: string): Promise<void> {
  const isCurrent = profileReads.begin();
  await saving;
  const { data } = await readProfileLanguage(userId);
  if (!data || !isCurrent()) return;
  if (data.language) language.set(data.language);
  else await save(detectSupportedLanguage());
}
