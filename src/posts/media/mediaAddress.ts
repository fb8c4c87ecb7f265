import { refusal } from "@/core/backend/outcome";
import { storedType } from "@/core/backend/storage";

const VIDEO_ENDING = /\.(mp4|webm|mov|m4v|m3u8|mkv|avi|wmv|flv|ts|3gp|ogg|ogv)([?#]|$)/i;

export const isVideoAddress = (address: string) => VIDEO_ENDING.test(address);

export const isVideoFile = (file: File) => storedType(file).startsWith("video/");
export const isPictureFile = (file: File) => storedType(file).startsWith("image/");

/** Throws for a file that a feed would show as an empty card. */
export function requirePictureOrVideo(file: File): void {
  if (isPictureFile(file) || isVideoFile(file) || isVideoAddress(file.name)) return;
  throw refusal("FILE_TYPE_REFUSED");
}

/** What a file's stored name needs added: the feeds know a video by its ending, which a gallery may leave off. */
export const missingEnding = (file: File) => (isVideoFile(file) && !isVideoAddress(file.name) ? ".mp4" : "");

export function detectVideoKind(address: string): "hls" | "direct" {
  return /^[^?#]*\.m3u8([?#]|$)/i.test(address) ? "hls" : "direct";
}
