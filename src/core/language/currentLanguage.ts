import { deviceStore } from "@/platform/deviceStore";
import { createLatest } from "../async/latest";
import { observable } from "../async/observable";
import { readStoredProfile, storeProfile } from "../auth/profileRecord";
import { currentUserId } from "../auth/session";
import { unwrap } from "../backend/outcome";
import { readProfileLanguage, saveProfileLanguage } from "./api";
import { detectSupportedLanguage } from "./languageCodes";

/** What a visitor has chosen. The account that they open may begin on another page, such as that of a mailed link. */
const VISITOR_KEY = "zumi_visitor_language";
const languageOfDevice = () => deviceStore.get(VISITOR_KEY) ?? detectSupportedLanguage();

/** The device's copy of the profile comes first: without a network, or on a slow line, it is all there is for a while. */
const language = observable(readStoredProfile()?.language ?? languageOfDevice());
const profileReads = createLatest();

/** Writes go one after another, so the last choice is the one that stays. */
let saving = Promise.resolve(true);

export const currentLanguage = language.get;
export const watchLanguage = language.subscribe;

/** Switches the interface without storing the choice. A profile read under way cannot undo it. */
export function switchLanguage(code: string): void {
  profileReads.cancel();
  language.set(code);
}

/** Stores the choice, also on this device, and tells whether it will last. */
export function saveLanguage(code: string): Promise<boolean> {
  saving = saving
    .then(async () => {
      const userId = await currentUserId();
      if (!userId) {
        deviceStore.set(VISITOR_KEY, code);
        return true;
      }
      await unwrap(saveProfileLanguage(userId, code));
      const stored = readStoredProfile();
      if (stored) storeProfile({ ...stored, language: code });
      return true;
    })
    .catch((error) => {
      console.warn("[core/language] the language was not stored:", error);
      return false;
    });
  return saving;
}

/** Switches at once, and tells whether the choice will last. */
export function setLang(code: string): Promise<boolean> {
  switchLanguage(code);
  return saveLanguage(code);
}

/** Follows the language in the user's profile; a profile without one gets the device's. */
export async function syncProfileLanguage(userId: string): Promise<void> {
  const isCurrent = profileReads.begin();
  await saving;
  const { data } = await readProfileLanguage(userId);
  if (!data || !isCurrent()) return;
  if (data.language) language.set(data.language);
  else await saveLanguage(languageOfDevice());
}
