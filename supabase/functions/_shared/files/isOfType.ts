/** What documents begin with: PDF, the ZIP of newer office files and e-books, and the container of older ones. */
const DOCUMENT_STARTS = ["%PDF", "PK\x03\x04", "\xd0\xcf\x11\xe0"];

/** A container such as MP4 may hold sound alone. */
const familyOf = (type = "") => type.replace(/\/.*/, "").replace("audio", "video");

/** Whether a file that begins with these bytes is of the kind that its type names. */
export async function isOfType(type: string, start: Uint8Array): Promise<boolean> {
  const [family] = type.split("/");
  if (type === "application/octet-stream") return true;
  if (family === "text") return !start.includes(0);
  if (family === "application") {
    const letters = String.fromCharCode(...start.subarray(0, 4));
    return DOCUMENT_STARTS.includes(letters);
  }
  const { fileTypeFromBuffer } = await import("file-type");
  return familyOf((await fileTypeFromBuffer(start))?.mime) === familyOf(type);
}
