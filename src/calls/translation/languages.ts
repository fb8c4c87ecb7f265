/** The languages of a translated call, as one side sees them. An unknown language is empty. */
export interface CallLanguages {
  own: string;
  peer: string;
  ownOverride: string | null;
}

/** What the user's own speech is translated into. What the peer has chosen is for the peer's speech. */
export const targetLanguage = ({ ownOverride, peer }: CallLanguages): string => ownOverride || peer;

export function canTranslate(languages: CallLanguages): boolean {
  const target = targetLanguage(languages);
  return languages.own !== "" && target !== "" && target !== languages.own;
}
