import * as z from "zod/mini";
import { callMoneyAction } from "@/core/backend/moneyAction";
import { optionalText } from "@/platform/text/optionalText";

const webAddress = z.url({ protocol: /^https?$/ });
const optionalAddress = z.catch(z.optional(webAddress), undefined);

/** Loose, because the server function gets back every field that the dispatcher prepared. */
export const documentRequestSchema = z.looseObject({ doc_type: optionalText, format: optionalText });

export const generatedFileSchema = z.object({
  file_name: z.string(),
  format: z.string(),
  size: z.number(),
  file_url: webAddress,
  preview_url: optionalAddress,
  download_url: optionalAddress,
});

export type GeneratedFile = z.infer<typeof generatedFileSchema>;

export function generateDocument(request: object, language: "en" | "zh"): Promise<GeneratedFile> {
  return callMoneyAction("ai-generate-document", { ...request, language }, generatedFileSchema);
}
