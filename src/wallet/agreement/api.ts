/*
 * Fetches the agreement for a key and language, checks the reply against a schema, and records its
 * acceptance. The types come from that schema, so a field added there reaches the dialog too.
 */
import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { unwrap } from "@/core/backend/outcome";

const agreementSchema = z.object({
  agreement_key: z.string(),
  version: z.string(),
  language: z.string(),
  title: z.string(),
  effective_date: z.string(),
  content: z.string(),
  key_points: z.array(z.string()),
});

const replySchema = z.object({ agreement: agreementSchema, needs_acceptance: z.boolean() });

export type LegalAgreement = z.infer<typeof agreementSchema>;
export type AgreementLanguage = "zh" | "en";

function fetchAgreement(key: string, language: AgreementLanguage) {
  const request = { agreement_key: key, language };
  return unwrap(callApi("legal-agreement-fetch", request, { allowAnonymous: true, schema: replySchema }));
}

export const agreementQuery = (key: string, language: AgreementLanguage) =>
  queryOptions({
    queryKey: ["legal-agreement", key, language],
    // A failed fetch surfaces as the query's `error`.
    queryFn: () => fetchAgreement(key, language),
    gcTime: 0,
  });

/**
 * Not unwrapped: the caller must look at `error` in the outcome. Version and language come from
 * the agreement shown, so the acceptance names the text that was read.
 */
export function acceptAgreement({ agreement_key, version, language }: LegalAgreement) {
  return callApi("legal-agreement-accept", { agreement_key, version, language });
}
