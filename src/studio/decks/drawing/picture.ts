/*
 * Loads pictures as data URLs and measures them from their bytes. `load` returns null for whatever
 * can't be drawn, and adds each finished fetch to the shared `fetches`, in order of completion.
 */
import { imageMeta } from "image-meta";
import { decodeBase64 } from "@/platform/text/base64";
import type { ImageFetchResult } from "./fetchImage";

/** A data URL, and its size in pixels. */
export interface Picture {
  data: string;
  width: number;
  height: number;
}

function measured(data: string): Picture | null {
  try {
    const { width, height } = imageMeta(decodeBase64(data.slice(data.indexOf(",") + 1)));
    return width && height ? { data, width, height } : null;
  } catch {
    return null;
  }
}

/** Fetches a deck's pictures, and notes what became of each fetch. */
export function pictureLoader(fetchImage: (url: string) => Promise<ImageFetchResult>) {
  const fetches: ImageFetchResult[] = [];

  async function load(url: string | null): Promise<Picture | null> {
    if (!url) return null;
    const result = await fetchImage(url);
    const picture = result.ok ? measured(result.data) : null;
    // Bytes that arrived but have no measurable size, such as a width of 0, count as a failed
    // fetch.
    fetches.push(result.ok && !picture ? { url, ok: false, error: "unreadable" } : result);
    return picture;
  }
  return { fetches, load };
}
