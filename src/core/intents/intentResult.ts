import * as z from "zod/mini";
import { optionalText } from "@/platform/text/optionalText";
import { parseJson } from "@/platform/text/parseJson";
import { isInAppPath } from "../navigation/inAppPath";

const fieldsSchema = z.catch(z.optional(z.record(z.string(), z.unknown())), undefined);

/** Loose, because a result is stored whole and each card reads fields of its own. */
export const intentResultSchema = z.looseObject({
  /** Tells this answer from an earlier one to the same words. */
  dispatch_id: optionalText,
  intent: optionalText,
  result_type: optionalText,
  result: fieldsSchema,
});

export type IntentResult = z.infer<typeof intentResultSchema>;

/** The first of the named fields that holds a text. */
export function firstText(
  fields: Record<string, unknown> | undefined,
  ...names: string[]
): string | undefined {
  return names
    .map((name) => fields?.[name])
    .find((value): value is string => typeof value === "string" && value !== "");
}

/** The arguments of the operation that a card or an inline handler runs. */
export function paramsOf({ result }: IntentResult): Record<string, unknown> {
  return fieldsSchema.parse(result?.params) ?? {};
}

/** The page that a result leads to. A stored result is not trusted to stay inside the app. */
export function targetRouteOf({ result }: IntentResult): string | undefined {
  const route = result?.target_route;
  return isInAppPath(route) ? route : undefined;
}

/** The result stored in a chat message of kind "intent"; null when it cannot be read. */
export function parseIntentResult(content: string | null): IntentResult | null {
  return parseJson(content || "{}", intentResultSchema);
}
