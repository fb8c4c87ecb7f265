import { expect, test } from "vitest";
import { classifyAttachmentKind } from "./attachments";

test.each([
  [".PDF", "pdf"],
  [".xlsx", "spreadsheet"],
  [".csv", "spreadsheet"],
  [".docx", "doc"],
  ["application/vnd.openxmlformats-officedocument.spreadsheetml.sheet", "spreadsheet"],
  ["application/vnd.openxmlformats-officedocument.wordprocessingml.document", "doc"],
])("a file of the type %s is a %s", (type, kind) => {
  expect(classifyAttachmentKind("file", type)).toBe(kind);
});
