/*
 * Stores a document's file first and then submits its path to the backend, as the second call
 * needs the path that the first returns.
 */
import { callApi } from "@/core/backend/callApi";
import { unwrap } from "@/core/backend/outcome";
import { upload } from "@/core/backend/storage";
import { type DocumentType, documentPath } from "./documents";

export async function submitDocument(userId: string, type: DocumentType, file: File) {
  const { path } = await unwrap(upload("kyc-documents", documentPath(userId, type, file.name), file));
  const reply = await unwrap(callApi("kyc-document-submit", { doc_type: type, storage_path: path }));
  // The reply is spread last, so a path field in it would replace the storage path.
  return { path, ...reply };
}
