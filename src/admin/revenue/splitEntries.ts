import type { Text } from "@/core/language/text";
import type { SplitRule } from "./api";
import { splitTexts } from "./texts";

export interface SplitEntry {
  /** Tells entries apart on screen; never stored. */
  id: string;
  key: string;
  ratio: number;
  /** The business names a recipient under this key, so it can be neither renamed nor removed. */
  paid?: boolean;
}

let lastRowNumber = 0;

export const nextSplitRowId = () => `r${++lastRowNumber}_${Date.now()}`;

export function entriesOf({ split_config, paid_keys }: SplitRule): SplitEntry[] {
  return Object.entries(split_config ?? {}).map(([key, ratio]) => ({
    id: key,
    key,
    ratio: Number(ratio) || 0,
    paid: paid_keys.includes(key),
  }));
}

export const toSplitConfig = (entries: SplitEntry[]) =>
  Object.fromEntries(entries.map(({ key, ratio }) => [key.trim(), ratio]));

/** What keeps a rule from being saved, apart from its sum. */
export function splitMistake(entries: Pick<SplitEntry, "key">[], ecosystemRatio: number): Text | null {
  const keys = entries.map(({ key }) => key.trim());
  if (keys.includes("")) return splitTexts.keyRequired;
  const repeated = keys.find((key, index) => keys.indexOf(key) < index);
  if (repeated) return splitTexts.duplicateKey(repeated);
  return ecosystemRatio < 0 || ecosystemRatio > 1 ? splitTexts.ecosystemRange : null;
}
