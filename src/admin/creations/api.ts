/*
 * Reads a user's creations, changes their status and stores new ones, each kind in its own table.
 * Reads are cached by kind and user, while a reload names the kind alone and so is meant for
 * whichever user is cached under it. A new creation uploads its files first and then inserts the
 * row that points to them.
 */
import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { reloadQueries } from "@/core/backend/queryClient";
import { changeRows, readAllRows } from "@/core/backend/rows";
import { safeExtension, unguessableName, uploadPublicFile } from "@/core/backend/storage";
import { defineDeed } from "@/core/deeds/defineDeed";
import type { identityOf } from "@/posts/feed/api";
import type { CreationKind } from "./kinds";

/**
 * Ordering by id as well settles ties, so works created at the same moment keep their places from
 * one read to the next.
 */
const readCreations = ({ table }: CreationKind, userId: string) =>
  readAllRows(() =>
    supabase
      .from(table)
      .select("id, title, description, status, price_quon, price_usd, cover_url")
      .eq("creator_id", userId)
      .order("created_at", { ascending: false })
      .order("id"),
  );

export type Creation = Awaited<ReturnType<typeof readCreations>>[number];

export const creationsQuery = (kind: CreationKind, userId: string | null) =>
  queryOptions({
    queryKey: ["creations", kind.key, userId],
    queryFn: async () => (userId ? readCreations(kind, userId) : []),
  });

export const reloadCreations = (kind: CreationKind) => reloadQueries(["creations", kind.key]);

export type ChosenStatus = "draft" | "listed" | "removed";

/**
 * Asking for the ids makes Supabase return the rows it changed, so an update that matched none can
 * be told from one that worked.
 */
export const setCreationStatus = ({ table }: CreationKind, id: string, status: ChosenStatus) =>
  changeRows(supabase.from(table).update({ status }).eq("id", id).select("id"));

function uploadCreatorAsset(userId: string, folder: string, file: File, options?: { asItIs: boolean }) {
  const path = `${userId}/${folder}/${unguessableName()}.${safeExtension(file.name)}`;
  return unwrap(uploadPublicFile("creator-assets", path, file, options));
}

interface NewCreation {
  creatorId: string;
  work: Pick<Creation, "title" | "description" | "price_quon" | "price_usd">;
  files: (ReturnType<typeof identityOf> | null)[];
}

export const newCreation = defineDeed("creation", (kind: CreationKind) => ({
  subject: kind.key,
  // Both uploads must end before the insert, which stores their URLs; a missing file leaves null
  // there. For music the folders are `music` and `music-cover`. No status is sent, so the table's
  // default applies.
  async act({ creatorId, work }: NewCreation, id, files?: Record<"asset" | "cover", File | null>) {
    if (!files) return;
    const { asset, cover } = files;
    const asset_url = asset && (await uploadCreatorAsset(creatorId, kind.key, asset, { asItIs: true }));
    const cover_url = cover && (await uploadCreatorAsset(creatorId, `${kind.key}-cover`, cover));
    await unwrap(
      supabase.from(kind.table).insert({ ...work, id, creator_id: creatorId, asset_url, cover_url }),
    );
  },
  follow: () => void reloadCreations(kind),
}));
