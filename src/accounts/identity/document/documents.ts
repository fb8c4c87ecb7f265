/*
 * Defines the accepted document types, the size limit in bytes and the storage path of a file.
 */
import { safeExtension } from "@/core/backend/storage";

export const DOCUMENT_TYPES = ["passport", "id_card_cn", "drivers_license"] as const;
export type DocumentType = (typeof DOCUMENT_TYPES)[number];

export const DOCUMENT_MAX_BYTES = 10 * 1024 * 1024;

/**
 * The millisecond time in the name gives a later upload of the same type a new path, under the
 * user's own folder.
 */
export function documentPath(userId: string, type: DocumentType, fileName: string): string {
  return `${userId}/${type}_${Date.now()}.${safeExtension(fileName, "jpg")}`;
}
