import { firstCharacters } from "@/platform/text/firstCharacters";

/** The text's beginning, with a mark if there is more. */
export function shortened(text: string, count: number): string {
  const beginning = firstCharacters(text, count);
  return beginning === text ? text : `${beginning.trimEnd()}…`;
}
