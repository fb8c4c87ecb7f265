import type { Text } from "./text";

/** Picked like any text, so that a date is written in the language of the words around it. */
export const DATE_LOCALE: Text = { en: "en-US", zh: "zh-CN" };
