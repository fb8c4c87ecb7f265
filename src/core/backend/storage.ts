import { StorageClient } from "@supabase/storage-js";
import { fetchAsCaller, serviceUrl } from "./client";

export const storage = new StorageClient(serviceUrl("storage"), {}, fetchAsCaller);
