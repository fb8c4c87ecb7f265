export function themeOfMode(mode = ""): "light" | "dark" {
  return /light|白|浅/i.test(mode) ? "light" : "dark";
}

/** The code for a language given by name or by code. */
export function languageOfName(name = ""): string {
  const text = name.trim().toLowerCase();
  if (/^zh|中|chinese/.test(text)) return "zh";
  if (/^en|english|英/.test(text)) return "en";
  return text || "en";
}
