import type { Text, TextRule } from "@/core/language/text";
import { useText } from "@/core/language/useText";

/** Gives the options of a select from a table of labels, in the table's order. */
export function useOptions(rule: TextRule = "zhAndTw") {
  const t = useText(rule);
  return (labels: Record<string, Text>) =>
    Object.entries(labels).map(([value, label]) => ({ value, label: t(label) }));
}

/** Options that are shown as they are stored. */
export const plainOptions = (values: readonly string[]) => values.map((value) => ({ value, label: value }));

export const upperCaseOptions = <Value extends string>(values: readonly Value[]) =>
  values.map((value) => ({ value, label: value.toUpperCase() }));
