/*
 * Has documents generated by ai-generate-document, downloads them and opens them with ordinary PDF
 * and spreadsheet readers. The generate helper does the call and the download, and the tests then
 * look at the file's format, whose data it holds, how long its address lasts and whether long or
 * odd text survives.
 */
import { PDFDocument } from "@cantoo/pdf-lib";
import { decodeJwt } from "jose";
import { readSheet } from "read-excel-file/universal";
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { createUserWithQuon } from "../../../local-backend/testing/features/money.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

type User = Awaited<ReturnType<typeof createUser>>;

/**
 * The download is a plain fetch without the client's session, so the address itself must grant
 * access.
 */
async function generate({ client }: User, request: object) {
  const { body: file } = await callFunction(client, "ai-generate-document", request);
  expect(file.ok).toBe(true);
  const response = await fetch(file.download_url);
  return { file, type: response.headers.get("content-type"), content: await response.arrayBuffer() };
}

test("every kind is written in every format", async () => {
  const user = await createUserWithQuon(5);
  for (const doc_type of [
    "wallet_ledger",
    "meeting_notes",
    "business_district_rules",
    "vip_rules",
    "other",
  ]) {
    // Word and Excel files are ZIP archives, whose entry names are stored uncompressed. That is
    // why a search through the raw bytes finds them.
    for (const [format, mark, type] of [
      ["pdf", "%PDF-", "application/pdf"],
      ["docx", "word/document.xml", "wordprocessingml"],
      ["xlsx", "xl/workbook.xml", "spreadsheetml"],
    ]) {
      const written = await generate(user, { doc_type, format });
      expect(new TextDecoder().decode(written.content)).toContain(mark);
      expect(written.type).toContain(type);
      expect(written.file.size).toBe(written.content.byteLength);
    }
  }
  const refused = await callFunction(user.client, "ai-generate-document", { format: "pptx" });
  expect(refused).toMatchObject({ status: 200, body: { ok: false, error: "unsupported_format" } });
});

test("a statement holds the caller's entries alone, behind an address that lasts a week", async () => {
  const [user, other] = await Promise.all([createUserWithQuon(12.5), createUserWithQuon(99)]);
  // The request asks for somebody else's entries by user_id; the file must still show the caller's
  // single entry of 12.5 and nothing of the 99.
  const { file, content } = await generate(user, {
    doc_type: "wallet_ledger",
    format: "xlsx",
    user_id: other.id,
  });
  const [header, ...entries] = await readSheet(content);
  expect(header).toContain("金额");
  expect(entries.map((entry) => entry.slice(3, 6))).toEqual([[12.5, "Quon", 12.5]]);

  const address = new URL(file.file_url);
  const { exp = 0 } = decodeJwt(address.searchParams.get("token") ?? "");
  // The expiry is in seconds and the clock in milliseconds. Two decimals of a day are compared,
  // which leaves about seven minutes of leeway.
  expect((exp - Date.now() / 1000) / 86_400).toBeCloseTo(7);
  const path = address.pathname.split("/ai-documents/")[1] ?? "";
  expect((await other.client.storage.from("ai-documents").download(path)).error).not.toBeNull();
});

test("meeting notes hold the latest call, whatever was said and however long it ran", async () => {
  const user = await createUser();
  // The text mixes scripts, an emoji and a control character that XML 1.0 forbids, and its 1200
  // repeats come to 7200 characters.
  const speech = `下周发布 🎉 안녕\u0007\n${"预算已确认。".repeat(1200)}`;
  // All three lines are in one thread, so only the gap of a day sets the earlier call apart from
  // the latest.
  await sql`
    with thread as (
      insert into conversations (user_id, type, title, last_message)
      values (${user.id}, 'ai_call', 'Bo', 'bye') returning id
    )
    insert into conversation_messages (conversation_id, user_id, role, content, created_at)
    select id, ${user.id}, 'user', content, now() - age::interval from thread,
      (values ('an earlier call', '1 day'), (${speech}, '2 minutes'), ('bye', '1 minute')) line (content, age)`;

  const pdf = await generate(user, { doc_type: "meeting_notes", format: "pdf" });
  // More than two pages show that the long speech flows on past the first page.
  expect((await PDFDocument.load(pdf.content)).getPageCount()).toBeGreaterThan(2);

  const xlsx = await generate(user, { doc_type: "meeting_notes", format: "xlsx" });
  const said = (await readSheet(xlsx.content)).flat().join("|");
  expect(said).toMatch(/下周发布.*bye/s);
  expect(said).not.toContain("an earlier call");
});
