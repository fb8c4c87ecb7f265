import { unwrap } from "../backend/outcome";
import { unguessableName, uploadPublicFile } from "../backend/storage";

const FALLBACK_TYPES = { jpg: "image/jpeg", png: "image/png" };

/** Stores a picture under a fresh name that begins with `stem` and gives its public address. Rejects on a failure. */
export async function uploadAvatarPicture(stem: string, file: File, fallback: keyof typeof FALLBACK_TYPES) {
  const extension = /\.([a-z0-9]+)$/.exec(file.name.toLowerCase())?.[1] ?? fallback;
  const path = `${stem}-${unguessableName()}.${extension}`;
  const typed = file.type ? file : new File([file], file.name, { type: FALLBACK_TYPES[fallback] });
  return unwrap(uploadPublicFile("avatars", path, typed));
}
