import { unwrap } from "../backend/outcome";
import { storage, unguessableName } from "../backend/storage";

const FALLBACK_TYPES = { jpg: "image/jpeg", png: "image/png" };

/** Stores a picture under a fresh name that begins with `stem` and gives its public address. Rejects on a failure. */
export async function uploadAvatarPicture(stem: string, file: File, fallback: keyof typeof FALLBACK_TYPES) {
  const extension = /\.([a-z0-9]+)$/.exec(file.name.toLowerCase())?.[1] ?? fallback;
  const path = `${stem}-${unguessableName()}.${extension}`;
  const bucket = storage.from("avatars");
  // The client sends a file under the file's own type, whatever `contentType` says.
  const typed = file.type ? file : new Blob([file], { type: FALLBACK_TYPES[fallback] });
  await unwrap(bucket.upload(path, typed, { upsert: true }));
  return bucket.getPublicUrl(path).data.publicUrl;
}
