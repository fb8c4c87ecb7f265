import type { Sql } from "postgres";
import { z } from "zod";
import { LONGEST } from "../_shared/catalogues/textLimits.ts";
import { deedFunction } from "../_shared/deedFunction.ts";
import { deedKey } from "../_shared/deedKey.ts";
import { onceInside } from "../_shared/onceInside.ts";
import { Refusal, refusalOf } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

const OWNS_ONE = "already_owns_active_org";

const documentPath = z.string().max(300).optional();
const confirmation = z.string().max(200);

/** A well-formed code that names no country is given back as it is. */
const countryNames = new Intl.DisplayNames("en", { type: "region" });
const countryCode = z
  .string()
  .regex(/^[A-Z]{2}$/, { abort: true })
  .refine((code) => code !== "ZZ" && countryNames.of(code) !== code);

export const foundOrganization = userFunction({
  name: "org-upgrade",
  input: z.object({
    org_name: z.string().trim().min(1).max(LONGEST.organizations.org_name),
    country_code: countryCode,
    kyc_documents: z.object({
      company_registration_doc_path: documentPath,
      address_proof_doc_path: documentPath,
      director_id_doc_path: documentPath,
      chairman_id_doc_path: documentPath,
    }),
    idempotency_key: deedKey,
  }),
  rateLimit: { calls: 20, seconds: 3600 },
  async handle({ input: { org_name, country_code, kyc_documents, idempotency_key }, user, sql }) {
    try {
      return await onceInside(
        { sql, user },
        {
          key: idempotency_key,
          terms: `organisation ${org_name}`,
          async act(tx) {
            const [{ id }] = await tx<[{ id: string }]>`
              select private.found_organization(
                ${user.id}, ${org_name}, ${country_code}, ${tx.json(kyc_documents)}) as id`;
            return { ok: true, org: { id, org_name } };
          },
        },
      );
    } catch (error) {
      throw refusalOf(error)?.code === OWNS_ONE ? await pointToOwned(sql, user.id) : error;
    }
  },
});

async function pointToOwned(sql: Sql, userId: string) {
  const [owned] = await sql`
    select id as org_id, org_name from organizations where owner_user_id = ${userId} and deactivated_at is null`;
  return new Refusal(OWNS_ONE, undefined, { error: OWNS_ONE, ...owned });
}

export const transferOrganization = deedFunction({
  name: "org-transfer-owner",
  input: z.object({
    org_id: z.guid(),
    new_owner_zumi_number: z.string().trim().max(32),
    /** Whose name the owner has read beside the number. */
    new_owner_user_id: z.guid().optional(),
    confirmation_token: confirmation,
  }),
  rateLimit: { calls: 20, seconds: 3600 },
  async handle({ input, user, sql }) {
    await sql`
      select private.transfer_organization(
        ${user.id}, ${input.org_id}, ${input.new_owner_zumi_number}, ${input.new_owner_user_id ?? null},
        ${input.confirmation_token})`;
    return { ok: true };
  },
});

export const deactivateOrganization = deedFunction({
  name: "org-deactivate",
  input: z.object({ org_id: z.guid(), confirmation_text: confirmation }),
  async handle({ input: { org_id, confirmation_text }, user, sql }) {
    await sql`select private.deactivate_organization(${user.id}, ${org_id}, ${confirmation_text})`;
    return { ok: true };
  },
});
