import { currentUserId } from "@/core/auth/session";
import { callApi } from "@/core/backend/callApi";
import { serviceUrl } from "@/core/backend/client";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { unguessableName, uploadPublicFile } from "@/core/backend/storage";
import { settings } from "@/core/settings";
import { fetchFile } from "@/platform/download";
import { isDeliveryHost } from "../../../supabase/functions/_shared/catalogues/deliveryHosts";
import { downloadAddress } from "./downloadAddress";

const BUCKET = "published-media";
/** A copy never changes, so it may be kept for a year. */
const CACHE_SECONDS = 31_536_000;
const FOLDERS = { video: "videos", image: "images", audio: "audio" };
const EXTENSIONS: Record<string, string> = { quicktime: "mov", jpeg: "jpg", mpeg: "mp3" };

/** Phones and tablets that end at iOS 16 have neither `URL.parse` nor `URL.canParse`. */
function parse(address: string): URL | null {
  try {
    return new URL(address);
  } catch {
    return null;
  }
}

export function extensionFromMime(type: string): string {
  const subtype = type.split(";")[0]?.trim().split("/")[1] ?? "";
  return EXTENSIONS[subtype] ?? (subtype.replace(/[^\w-].*/, "") || "bin");
}

export function extensionFromUrl(address: string): string | undefined {
  return parse(address)
    ?.pathname.match(/\.([a-z\d]{2,5})$/i)?.[1]
    ?.toLowerCase();
}

const isOwnFile = (address: string) => address.startsWith(`${serviceUrl("storage")}/object/public/`);

/** The address lives only in this page, or on a provider's host that soon forgets it. */
export function needsPublishPersist(
  address: string,
  providerHosts = settings.providerDeliveryHosts,
): boolean {
  const url = parse(address);
  if (!url) return false;
  if (["data:", "blob:"].includes(url.protocol)) return true;
  return url.origin !== new URL(settings.backendUrl).origin && isDeliveryHost(url.hostname, providerHosts);
}

/**
 * The address of a copy in our own storage, which goes with the post, or with the message in that chat. One on a host that
 * we neither own nor know stays as it is.
 */
export async function persistPublishMedia(
  address: string,
  { kind = "auto", chatId }: { kind?: "auto" | "video" | "image"; chatId?: string } = {},
): Promise<string> {
  if (isOwnFile(address)) return (await unwrap(callApi("copy-media", { url: address, chat_id: chatId }))).url;
  if (!needsPublishPersist(address)) return address;
  const userId = await currentUserId();
  if (!userId) throw new Error("not_authenticated");

  // A provider's host may not let a page read its files.
  const media = await fetchFile(address)
    .catch(() => fetchFile(downloadAddress(address)))
    .catch((error) => {
      throw new Error(`fetch_failed: ${explainFailure(error)}`);
    });

  const sort = kind === "auto" ? media.type.split("/")[0] : kind;
  const folder = Object.entries(FOLDERS).find(([name]) => name === sort)?.[1] ?? "files";
  const name = `${unguessableName()}.${extensionFromUrl(address) ?? extensionFromMime(media.type)}`;
  const stored = await uploadPublicFile(
    BUCKET,
    `${userId}/${folder}/${name}`,
    new File([media], name, { type: media.type }),
    { cacheSeconds: CACHE_SECONDS },
  );
  if (stored.error) throw new Error(`upload_failed: ${explainFailure(stored.error)}`);
  return stored.data;
}
