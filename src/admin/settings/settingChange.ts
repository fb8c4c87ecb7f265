import type { SettingValue } from "@/core/admin/updateAdminConfig";
import type { Text } from "@/core/language/text";
import type { Setting } from "../panelKit/data/api";
import { indentedJson, readDocument } from "../panelKit/data/settingValues";
import { texts } from "./texts";

const MIN_REASON_LENGTH = 5;

/** What the value field starts with. */
export function typedValueOf({ value_type, value_num, value_text, value_json }: Setting): string {
  if (value_type === "json") return indentedJson(value_json);
  return String((value_type === "number" ? value_num : value_text) ?? "");
}

/** The typed text as a value of the setting's type, or the first mistake of the form. */
export function readChange(
  valueType: string,
  typed: string,
  reason: string,
): { value: SettingValue } | { mistake: Text } {
  if (reason.trim().length < MIN_REASON_LENGTH) return { mistake: texts.reasonTooShort };
  if (valueType === "number") {
    if (!typed.trim()) return { mistake: texts.valueMissing };
    return Number.isFinite(Number(typed)) ? { value: Number(typed) } : { mistake: texts.invalidNumber };
  }
  // A phone's keyboard writes "False".
  if (valueType === "boolean") return { value: typed.trim().toLowerCase() };
  const value = valueType === "json" ? readDocument(typed) : typed;
  return value === undefined ? { mistake: texts.invalidJson } : { value };
}
