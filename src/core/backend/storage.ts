import { StorageClient } from "@supabase/storage-js";
import { drawablePicture } from "@/platform/drawablePicture";
import { isPlayedEverywhere } from "@/platform/isPlayedEverywhere";
import { markedText } from "@/platform/markedText";
import { withoutMetadata } from "@/platform/metadata/withoutMetadata";
import { randomHex } from "@/platform/text/hex";
import { typedFile } from "@/platform/typedFile";
import { fetchFile, serviceUrl } from "./client";

const client = new StorageClient(serviceUrl("storage"), {}, fetchFile);

/** The stored files, except for uploading them: that is `upload`. */
export const storage: { from(bucket: string): Pick<Bucket, "createSignedUrl" | "getPublicUrl" | "remove"> } =
  client;

type Bucket = ReturnType<StorageClient["from"]>;

/** Any text is stored as plain text: a page would run its scripts at the storage's own address. */
export function storedType(file: File) {
  const { type } = typedFile(file);
  return type.startsWith("text/") ? "text/plain" : type;
}

const refusal = (code: string) => ({ data: null, error: { code, message: code } });

/**
 * The one way for a file to leave the device: a picture or a video goes without the place where it was taken, a picture
 * as one that every browser can draw, and a text with the mark of its encoding. A video that many cannot play is turned
 * down. `data.path` is where it is stored: a converted picture has an ending of its own. What is not meant to be looked
 * at, such as a file to download, goes `asItIs`. Browsers may keep the stored file for `cacheSeconds`.
 */
export async function upload(
  bucketName: string,
  path: string,
  file: File,
  { cacheSeconds = 3600, asItIs = false } = {},
) {
  if (file.size === 0) return refusal("FILE_EMPTY");
  // The client sends a file under the file's own type, whatever `contentType` says.
  const typed = await markedText(new File([file], file.name, { type: storedType(file) }));
  if (!asItIs && !(await isPlayedEverywhere(typed))) return refusal("VIDEO_NOT_PLAYABLE");
  const shown = asItIs ? typed : await drawablePicture(typed);
  if (!shown) return refusal("PICTURE_NOT_DRAWABLE");
  const storedPath = shown === typed ? path : path.replace(/(\.\w*)?$/, ".jpg");
  const options = { cacheControl: String(cacheSeconds) };
  return client.from(bucketName).upload(storedPath, await withoutMetadata(shown), options);
}

/** Whoever has a public file's address reads it, so every upload's path holds one of these. */
export const unguessableName = () => `${Date.now()}_${randomHex(16)}`;

/** A path in `folder` that nobody can guess, with what is safe of the file's own name. */
export function freshFilePath(folder: string, file: File): string {
  return `${folder}/${unguessableName()}_${file.name.replace(/[^\w.-]+/g, "_")}`;
}

/** Stores a file in a public bucket; `data` is its address. */
export async function uploadPublicFile(
  bucketName: string,
  path: string,
  file: File,
  options?: Parameters<typeof upload>[3],
) {
  const { data, error } = await upload(bucketName, path, file, options);
  if (error) return { data: null, error };
  return { data: storage.from(bucketName).getPublicUrl(data.path).data.publicUrl, error };
}

/** The end of a file's name, if it is safe in a storage path. */
export function safeExtension(fileName: string, fallback = "bin"): string {
  const ending = fileName.slice(fileName.lastIndexOf(".") + 1).toLowerCase();
  return /^[a-z0-9]{1,8}$/.test(ending) ? ending : fallback;
}
