/** For a file whose type the device does not know, as without an office suite. */
const TYPES_BY_ENDING: Partial<Record<string, string>> = {
  txt: "text/plain",
  md: "text/plain",
  csv: "text/plain",
  doc: "application/msword",
  docx: "application/vnd.openxmlformats-officedocument.wordprocessingml.document",
  xls: "application/vnd.ms-excel",
  xlsx: "application/vnd.openxmlformats-officedocument.spreadsheetml.sheet",
  epub: "application/epub+zip",
  heic: "image/heic",
  heif: "image/heif",
  tif: "image/tiff",
  tiff: "image/tiff",
  mov: "video/quicktime",
  mp4: "video/mp4",
  m4v: "video/mp4",
  "3gp": "video/3gpp",
};

/** The same file under a type, if its device gives it none: what a screen does with it goes by that. */
export function typedFile(file: File): File {
  const type = TYPES_BY_ENDING[file.name.split(".").at(-1)?.toLowerCase() ?? ""];
  if (file.type || !type) return file;
  return new File([file], file.name, { type, lastModified: file.lastModified });
}
