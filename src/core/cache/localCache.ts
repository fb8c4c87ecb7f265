import * as z from "zod/mini";
import { COPY_PREFIX, deviceStore } from "@/platform/deviceStore";

const GUEST = "guest";
const MAX_AGE_MS = 24 * 60 * 60 * 1000;

const entrySchema = z.object({ v: z.literal(1), t: z.number(), data: z.unknown() });
type LocalCacheEntry = z.infer<typeof entrySchema>;

type Owner = string | null | undefined;

function cacheKey(name: string, userId: Owner): string {
  return `${COPY_PREFIX}${name}:${userId || GUEST}`;
}

/** The last known copy, for drawing before the backend answers; null when missing, stale or misshapen. */
export function readLocalCache<T>(
  name: string,
  userId: Owner,
  schema: z.ZodMiniType<T>,
  maxAgeMs = MAX_AGE_MS,
): T | null {
  const entry = deviceStore.getJson(cacheKey(name, userId), entrySchema);
  if (!entry || Date.now() - entry.t > maxAgeMs) return null;
  return schema.safeParse(entry.data).data ?? null;
}

export function writeLocalCache(name: string, userId: Owner, data: unknown): void {
  deviceStore.setJson(cacheKey(name, userId), { v: 1, t: Date.now(), data } satisfies LocalCacheEntry);
}

/** Once nobody is signed in. Whoever has the device next could look up the last user's chats in them. */
export function forgetUserCopies(): void {
  for (const key of deviceStore.keys()) {
    if (key.startsWith(COPY_PREFIX) && !key.includes(`:${GUEST}`)) deviceStore.remove(key);
  }
}
