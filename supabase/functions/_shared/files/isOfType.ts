import { toHex } from "../encoding.ts";

/** Programs that are packed like documents. */
const PACKED_PROGRAMS = ["apk", "jar", "xpi"];

/** The kind that Windows gives an installer's root entry. An older office file's names the office program. */
const INSTALLER_KIND = "84100c0000000000c000000000000046";

/** A container such as MP4 may hold sound alone. */
const familyOf = (type = "") => type.replace(/\/.*/, "").replace("audio", "video");

const recognise = async (start: Uint8Array) => (await import("file-type")).fileTypeFromBuffer(start);

/** Whether a compound file, the container of older office files, holds an installer. Its header tells where its root entry is. */
function isInstaller(start: Uint8Array) {
  const header = new DataView(start.buffer, start.byteOffset, start.byteLength);
  if (header.byteLength < 512) return false;
  const root = (header.getUint32(48, true) + 1) * 2 ** header.getUint16(30, true);
  return toHex(start.subarray(root + 80, root + 96)) === INSTALLER_KIND;
}

/** Programs hold empty bytes. A text does so only in UTF-16, which begins with a mark of its own. */
const isText = (start: Uint8Array) =>
  !start.includes(0) || ["fffe", "feff"].includes(toHex(start.subarray(0, 2)));

async function isDocument(start: Uint8Array) {
  switch (String.fromCharCode(...start.subarray(0, 4))) {
    case "%PDF":
      return true;
    case "PK\x03\x04":
      return !PACKED_PROGRAMS.includes((await recognise(start))?.ext ?? "");
    case "\xd0\xcf\x11\xe0":
      return !isInstaller(start);
    default:
      // A table or letter that is plain text goes by the name of the office program that opens it, such as CSV and RTF.
      return isText(start);
  }
}

/** Whether a file that begins with these bytes is of the kind that its type names. */
export async function isOfType(type: string, start: Uint8Array): Promise<boolean> {
  const [family] = type.split("/");
  if (type === "application/octet-stream") return true;
  if (family === "text") return isText(start);
  if (family === "application") return isDocument(start);
  return familyOf((await recognise(start))?.mime) === familyOf(type);
}
