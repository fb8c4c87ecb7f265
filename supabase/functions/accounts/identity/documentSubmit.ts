import { z } from "zod";
import { Refusal } from "../../_shared/Refusal.ts";
import { userFunction } from "../../_shared/serverFunction.ts";
import { isTestMode } from "./testMode.ts";

export const kycDocumentSubmit = userFunction({
  name: "kyc-document-submit",
  input: z.object({
    doc_type: z.enum(["passport", "id_card_cn", "drivers_license"]),
    storage_path: z.string().min(1).max(1024),
  }),
  rateLimit: { calls: 20, seconds: 3600 },
  async handle({ input: { doc_type, storage_path }, user, sql, settings }) {
    const [{ status }] = await sql<[{ status: string | null }]>`
      select private.submit_kyc_document(${user.id}, ${doc_type}, ${storage_path}, ${isTestMode(settings)}) as status`;
    if (!status) throw new Refusal("NOT_FOUND", "You have uploaded no such document.");
    return { data: { status, auto_approved: status === "auto_approved" } };
  },
});
