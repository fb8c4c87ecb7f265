/** The feelings that My AI helps to express. Each label is also the word that starts the conversation about it. */
export const EXPRESS_INTENT_LABELS = {
  gratitude: { en: "Gratitude", zh: "感谢" },
  blessing: { en: "Good wishes", zh: "祝福" },
  confession: { en: "Love", zh: "告白" },
  apology: { en: "An apology", zh: "道歉" },
  self_encourage: { en: "Courage", zh: "鼓励自己" },
  memory: { en: "A memory", zh: "回忆" },
};
