/** The languages of a translated call, as one side sees them. An unknown language is empty. */
export interface CallLanguages {
  own: string;
  peer: string;
  ownOverride: string | null;
  peerOverride: string | null;
}

/** What the user's own speech is translated into. A peer who chose the user's own language chose it for their speech. */
export function targetLanguage({ own, ownOverride, peerOverride, peer }: CallLanguages): string {
  return ownOverride || (peerOverride !== own && peerOverride) || peer;
}

export function canTranslate(languages: CallLanguages): boolean {
  const target = targetLanguage(languages);
  return languages.own !== "" && target !== "" && target !== languages.own;
}
