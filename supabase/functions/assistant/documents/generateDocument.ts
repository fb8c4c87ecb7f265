import { z } from "zod";
import { okFalse, Refusal } from "../../_shared/Refusal.ts";
import { type Context, userFunction } from "../../_shared/serverFunction.ts";
import { type DocumentKind, minuteOf, type Text } from "./content.ts";
import { circleRules, introduction, vipRules } from "./kinds/guides.ts";
import { meetingNotes } from "./kinds/meetingNotes.ts";
import { walletLedger } from "./kinds/walletLedger.ts";

const BUCKET = "ai-documents";
const LIFETIME_SECONDS = 7 * 24 * 3600;

/** Any other request gets the introduction. */
const KINDS = new Map<string | undefined, DocumentKind>([
  ["wallet_ledger", walletLedger],
  ["meeting_notes", meetingNotes],
  ["business_district_rules", circleRules],
  ["vip_rules", vipRules],
]);

/** The writers are large, and every other server function would otherwise wait for them at start-up. */
const FORMATS = {
  pdf: { load: () => import("./formats/pdf.ts"), type: "application/pdf" },
  docx: {
    load: () => import("./formats/docx.ts"),
    type: "application/vnd.openxmlformats-officedocument.wordprocessingml.document",
  },
  xlsx: {
    load: () => import("./formats/xlsx.ts"),
    type: "application/vnd.openxmlformats-officedocument.spreadsheetml.sheet",
  },
};

const isFormat = (format: string): format is keyof typeof FORMATS => Object.hasOwn(FORMATS, format);

/** No address reaches these files any more. */
async function removeExpired({ sql, admin }: Pick<Context, "sql" | "admin">) {
  const expired = await sql<{ name: string }[]>`
    select name from storage.objects
    where bucket_id = ${BUCKET} and created_at < now() - make_interval(secs => ${LIFETIME_SECONDS}) limit 100`;
  if (expired.length === 0) return;
  const { error } = await admin.storage.from(BUCKET).remove(expired.map(({ name }) => name));
  if (error) throw error;
}

export const generateDocument = userFunction({
  name: "ai-generate-document",
  input: z.object({
    doc_type: z.string().max(100).optional(),
    format: z.string().max(20).default("pdf"),
    language: z.enum(["zh", "en"]).default("zh"),
  }),
  rateLimit: { calls: 30, seconds: 3600 },
  refusalForm: okFalse,
  async handle({ input: { doc_type, format, language }, user, sql, admin, asCaller, afterReply }) {
    if (!isFormat(format)) throw new Refusal("unsupported_format");

    const t = (text: Text) => text[language];
    const kind = KINDS.get(doc_type) ?? introduction;
    const [writer, body, [{ zumi_number }]] = await Promise.all([
      FORMATS[format].load(),
      kind.compose({ client: asCaller(), t }),
      sql<[{ zumi_number: string }]>`select zumi_number from users where user_id = ${user.id}`,
    ]);
    const title = t(kind.title);
    const now = minuteOf(new Date());
    const written = await writer.write({ title, byline: `Zumi:${zumi_number}  ·  ${now} UTC`, ...body });

    const bucket = admin.storage.from(BUCKET);
    const path = `${user.id}/${crypto.randomUUID()}.${format}`;
    const upload = await bucket.upload(path, new Blob([written], { type: FORMATS[format].type }));
    if (upload.error) throw upload.error;
    const signed = await bucket.createSignedUrl(path, LIFETIME_SECONDS);
    if (signed.error) throw signed.error;
    afterReply(removeExpired({ sql, admin }));

    const file_name = `${title.replaceAll(" ", "-")}-${now.slice(0, 10)}.${format}`;
    const file_url = signed.data.signedUrl;
    const download_url = `${file_url}&download=${encodeURIComponent(file_name)}`;
    return { ok: true, file_name, format, size: written.size, file_url, preview_url: file_url, download_url };
  },
});
