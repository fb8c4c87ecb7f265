/*
 * Defines which documents an application needs, the limits for picking them and the shape in which
 * uploaded ones are remembered. The list's keys tie these together: they index the stored records
 * and, with a suffix, name the paths that are submitted.
 */
import * as z from "zod/mini";

/**
 * 10 × 1024 × 1024 = 10,485,760 bytes.
 */
export const ORG_KYC_DOC_MAX_BYTES = 10 * 1024 * 1024;
export const ORG_KYC_DOC_ACCEPT = "image/*,application/pdf";

const ORG_KYC_DOCUMENTS = [
  {
    key: "company_registration_doc",
    label: { en: "Company registration scan", zh: "公司注册扫描件" },
    hint: { en: "Business license / certificate of incorporation", zh: "营业执照 / 注册证书" },
  },
  {
    key: "address_proof_doc",
    label: { en: "Company address proof", zh: "公司地址证明" },
    hint: {
      en: "Utility bill / lease / bank letter (last 3 months)",
      zh: "近 3 个月水电账单 / 租约 / 银行函",
    },
  },
  {
    key: "director_id_doc",
    label: { en: "Director ID proof", zh: "董事身份证明" },
    hint: { en: "Passport / national ID", zh: "护照 / 身份证扫描件" },
  },
  {
    key: "chairman_id_doc",
    label: { en: "Chairman ID proof", zh: "董事长身份证明" },
    hint: { en: "Required for China-registered orgs", zh: "中国机构必填" },
    onlyIn: "CN",
  },
];

export type OrgKycDocument = (typeof ORG_KYC_DOCUMENTS)[number];

const storedDocument = z.object({ path: z.string(), fileName: z.string() });
export type StoredDocument = z.infer<typeof storedDocument>;

/** By the document's key. */
export const storedDocuments = z.record(z.string(), z.optional(storedDocument));

/**
 * Entries without onlyIn apply everywhere. "CN" gives all four documents, while another code gives
 * three, without chairman_id_doc.
 */
export const requiredDocuments = (countryCode: string) =>
  ORG_KYC_DOCUMENTS.filter(({ onlyIn }) => !onlyIn || onlyIn === countryCode);
