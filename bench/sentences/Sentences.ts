/** Sentences as people type them. */
export interface Sentences {
  /** By what they ask for: an intent, a page's path or a document's type. "a|b" accepts either. */
  requests: Record<string, string[]>;
  /** Uses the same words and asks for none of it. */
  talk: string[];
}
