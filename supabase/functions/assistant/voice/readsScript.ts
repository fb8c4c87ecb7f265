import { toSimplified } from "../../_shared/catalogues/simplified.ts";
import { VOICE_SCRIPT_EN, VOICE_SCRIPT_ZH } from "../../_shared/catalogues/voiceScript.ts";

const LEAST_PART = 0.5;

/** Neighbouring words, or Chinese characters. Single ones, such as "my" and "的", are in whatever people say. */
function pairsIn(text: string): string[] {
  const words = toSimplified(text.toLowerCase().replaceAll("’", "'")).match(/[a-z']+|\p{Script=Han}/gu) ?? [];
  return words.slice(1).map((word, index) => `${words[index]} ${word}`);
}

/** Whether half of the script, in either language, is in what was heard. */
export function readsScript(heard: string): boolean {
  const said = new Set(pairsIn(heard));
  return [VOICE_SCRIPT_EN, VOICE_SCRIPT_ZH].some((script) => {
    const pairs = pairsIn(script);
    return pairs.filter((pair) => said.has(pair)).length >= pairs.length * LEAST_PART;
  });
}
