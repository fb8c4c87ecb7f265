import type { TaskType } from "./chatTask";

export type AttachmentKind = "image" | "video" | "audio" | "pdf" | "spreadsheet" | "doc" | "text";

/** The kind of an upload, from the kind of its message or file and its MIME type, or else the ending of its name. */
export function classifyAttachmentKind(kind?: string | null, mimeType?: string | null): AttachmentKind {
  const given = kind?.toLowerCase();
  const mime = mimeType?.toLowerCase() ?? "";
  for (const media of ["image", "video", "audio"] as const) {
    if (given === media || mime.startsWith(`${media}/`)) return media;
  }
  if (mime === "application/pdf" || mime.endsWith(".pdf")) return "pdf";
  if (/spreadsheet|excel|csv|^\.xlsx?$/.test(mime)) return "spreadsheet";
  return /word|document/.test(mime) || given === "file" ? "doc" : "text";
}

const DOCUMENT_ROLES = { ppt: "content_source", blog: "reference_doc", news: "reference_doc" };

const ROLES: Record<AttachmentKind, Partial<Record<TaskType, string>>> = {
  image: {
    image: "reference",
    ppt: "product_image",
    microfilm: "character_reference",
    video: "reference",
    product: "product_image",
  },
  pdf: DOCUMENT_ROLES,
  doc: DOCUMENT_ROLES,
  spreadsheet: { ppt: "data_source", blog: "data_source" },
  audio: { microfilm: "voiceover_sample", livestream: "bgm", live: "bgm" },
  video: { microfilm: "reference_clip", video: "reference" },
  text: { ppt: "content_source", blog: "reference_doc" },
};

/** What a task of this type does with such a file; null when it has no use for it. */
export function defaultAttachmentRole(type: TaskType, kind: AttachmentKind): string | null {
  return ROLES[kind][type] ?? null;
}
