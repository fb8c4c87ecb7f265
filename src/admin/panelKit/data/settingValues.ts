/*
 * Turns stored settings into text for display and into values for editing, and typed text back
 * into a document.
 */
import * as z from "zod/mini";
import type { SettingValue } from "@/core/admin/updateAdminConfig";
import { decodeAdminConfigValue } from "@/core/config/api";
import type { Text } from "@/core/language/text";
import type { Setting } from "./api";

export const describeSetting = (setting: Setting): Text => ({
  en: setting.description_en,
  zh: setting.description_cn,
});

/**
 * An empty text or a missing value shows as a dash, while 0 stays 0. The number 5 with the unit
 * "%" gives "5 %", and without a unit the trim removes the trailing space.
 */
export function valueWithUnit({ value_type, value_num, value_text, value_json, unit }: Setting): string {
  const value =
    value_type === "json" ? JSON.stringify(value_json) : value_type === "number" ? value_num : value_text;
  return [value === "" ? "—" : (value ?? "—"), unit ?? ""].join(" ").trim();
}

export const rangeOf = ({ min_value, max_value }: Setting) => `[${min_value} — ${max_value}]`;

export const storedValueOf = (setting: Setting): SettingValue =>
  z.json().parse(decodeAdminConfigValue(setting));

export const indentedJson = (value: unknown) => JSON.stringify(value, null, 2);

/** The document that a text holds. Undefined when it is no JSON, since `null` is a document too. */
export function readDocument(text: string): SettingValue | undefined {
  // An empty text gives undefined too. Compare the result with undefined, since 0, false and null
  // are valid documents.
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
