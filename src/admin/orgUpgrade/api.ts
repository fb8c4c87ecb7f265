/*
 * Reads whether a user may found an organisation, stores the files of their application and
 * submits it. An upload gives back a path with the file's own name; such records are gathered in
 * the application's documents, and the submission sends only their paths. A refusal because the
 * user already owns an active organisation counts as a result, so callers get an organisation
 * either way.
 */
import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { BackendError, unwrap } from "@/core/backend/outcome";
import { safeExtension, storage, upload } from "@/core/backend/storage";
import { defineDeed } from "@/core/deeds/defineDeed";
import { findCountry } from "@/core/identity/countries";
import { type StoredDocument, storedDocuments } from "./documents";

async function readFounder(userId: string) {
  // What is not named here falls into checks, now the four kyc_*_done columns, and each of them
  // must be truthy for isEligible. A column added to the select for another purpose has to be
  // named here, or it becomes a condition too. The deactivated_at filter narrows the embedded
  // organisations and not the users, so someone whose organisations are all deactivated still gets
  // a row, with owned undefined.
  const { organizations, country_code, kyc_status, ...checks } = await unwrap(
    supabase
      .from("users")
      .select(
        "country_code, kyc_status, kyc_video_done, kyc_address_done, kyc_assets_done, kyc_interview_done, organizations!owner_user_id(id, org_name)",
      )
      .eq("user_id", userId)
      .is("organizations.deactivated_at", null)
      .single(),
  );
  return {
    userId,
    owned: organizations[0],
    // The form can show only a country of its list.
    countryCode: findCountry(country_code ?? "")?.code ?? "",
    isEligible: kyc_status === "verified" && Object.values(checks).every(Boolean),
  };
}

export type Founder = Awaited<ReturnType<typeof readFounder>>;

/**
 * With gcTime 0 the answer is dropped once no component uses it, so a later visit does not start
 * from an old eligibility.
 */
export const founderQuery = (userId: string) =>
  queryOptions({ queryKey: ["org-founder", userId], queryFn: () => readFounder(userId), gcTime: 0 });

const BUCKET = "kyc-documents";

export async function uploadOrgKycDocument(userId: string, key: string, file: File): Promise<StoredDocument> {
  // The time keeps a second pick for the same document from taking the first one's path:
  // director_id_doc picked at 1700000000000 gives a name starting with
  // director_id_doc-1700000000000.
  const name = `${key}-${Date.now()}.${safeExtension(file.name)}`;
  const { path } = await unwrap(upload(BUCKET, `${userId}/org-kyc/${name}`, file));
  return { path, fileName: file.name };
}

export const removeOrgKycDocument = ({ path }: StoredDocument) => storage.from(BUCKET).remove([path]);

const ownsOneSchema = z.object({
  error: z.literal("already_owns_active_org"),
  org_id: z.string(),
  org_name: z.string(),
});

export const applicationSchema = z.object({
  name: z.string(),
  countryCode: z.string(),
  documents: storedDocuments,
});
export type Application = z.infer<typeof applicationSchema>;

async function submitApplication({ name, countryCode, documents }: Application, idempotency_key: string) {
  // Each key gains a suffix, so director_id_doc is sent as director_id_doc_path. An entry without
  // a stored document gives an undefined path.
  const paths = Object.entries(documents).map(([key, stored]) => [`${key}_path`, stored?.path]);
  const { data, error } = await callApi("org-upgrade", {
    org_name: name,
    country_code: countryCode,
    kyc_documents: Object.fromEntries(paths),
    idempotency_key,
  });
  if (!error) return { org: data.org, isNew: true };

  // safeParse does not throw: details of another shape leave owned undefined, and the original
  // error is then raised as a BackendError.
  const owned = ownsOneSchema.safeParse(error.details).data;
  if (!owned) throw new BackendError(error);
  return { org: { id: owned.org_id, org_name: owned.org_name }, isNew: false };
}

/** Gives the user's organisation, which is not new if they turn out to own one already. */
export const newOrganization = defineDeed("organization", () => ({ act: submitApplication }));
