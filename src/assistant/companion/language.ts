export type CompanionLanguage = "zh" | "en";

/** The device's language, whatever the app is set to. */
export function detectCompanionLanguage(): CompanionLanguage {
  return globalThis.navigator?.language?.toLowerCase().startsWith("zh") ? "zh" : "en";
}

export function myAIGreeting(language: CompanionLanguage, name: string): string {
  return language === "zh" ? `嗨 ${name}，今天想做啥？` : `Hi ${name}, what's the plan today?`;
}
