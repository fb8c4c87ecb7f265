const USUAL = 0.6;
const MOST_WHEN_COMPOSING = 0.45;
/** Of a picture that is only to give its style. */
const FOR_STYLE = 0.3;

/** Asks for a person or a setting around what the reference shows. */
const COMPOSITION =
  /模特|场景|背景|手持|拿着|穿着|戴着|\b(scene|background|holding|wearing|(held|worn) by|(a|with) models?(?! of))\b/i;

/** A picture that keeps close to its reference has no room for more, so such a prompt lowers the strength. */
export function referenceStrength({
  prompt,
  strength,
  role,
}: {
  prompt: string;
  strength: number | null;
  role: string;
}): number {
  if (role === "style_reference") return FOR_STYLE;
  const chosen = strength ?? USUAL;
  return COMPOSITION.test(prompt) ? Math.min(chosen, MOST_WHEN_COMPOSING) : chosen;
}
