import { firstCharacters } from "@/platform/text/firstCharacters";

const MAX_TITLE = 60;
const MEDIA_KINDS = ["image", "video", "audio"];

/** What a file from the device is stored and proposed as. */
export function describeUpload({ name, type }: { name: string; type: string }) {
  const dot = name.lastIndexOf(".");
  const [stem, ending] = dot < 0 ? [name, ""] : [name.slice(0, dot), name.slice(dot + 1)];
  return {
    kind: MEDIA_KINDS.find((kind) => type.startsWith(`${kind}/`)) ?? "text",
    // It becomes part of an address.
    extension: /^[\w-]+$/.test(ending) ? ending : "bin",
    title: firstCharacters(stem, MAX_TITLE),
  };
}
