import type { Text } from "@/core/language/text";

/** One text of several lines, leaving out those that do not apply. */
export function joinLines(lines: (Text | false | null)[]): Text {
  const kept = lines.flatMap((line) => line || []);
  return { en: kept.map(({ en }) => en).join("\n"), zh: kept.map(({ zh }) => zh).join("\n") };
}
