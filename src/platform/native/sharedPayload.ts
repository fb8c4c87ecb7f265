import { decodeBase64 } from "../text/base64";

interface NativeSharedFile {
  base64: string;
  name: string;
  mime: string;
}

/** What another app shared, as the "ShareReceiver" plugin delivers it. */
export interface NativeSharedPayload {
  title?: string;
  text?: string;
  url?: string;
  files?: NativeSharedFile[];
}

export interface SharedPayload {
  title: string;
  text: string;
  url: string;
  files: File[];
}

declare global {
  interface Window {
    /** The last share, until the share page takes it. */
    __zumi_shared_payload__?: SharedPayload | null;
  }
}

function decodeSharedFile({ base64, name, mime }: NativeSharedFile): File {
  return new File([decodeBase64(base64)], name, { type: mime });
}

/** Throws when a file's content is not Base64. */
export function decodeSharedPayload({ title, text, url, files }: NativeSharedPayload): SharedPayload {
  return { title: title ?? "", text: text ?? "", url: url ?? "", files: files?.map(decodeSharedFile) ?? [] };
}
