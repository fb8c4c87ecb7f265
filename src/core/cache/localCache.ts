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

/** Whose copies the device keeps beside a visitor's. Undefined until the session is known. */
let keeper: string | null | undefined;

const isKept = (key: string) =>
  keeper === undefined || [GUEST, keeper].some((owner) => owner && key.includes(`:${owner}`));

export function writeLocalCache(name: string, userId: Owner, data: unknown): void {
  const key = cacheKey(name, userId);
  // What was read for a user may arrive once they have signed out.
  if (isKept(key)) deviceStore.setJson(key, { v: 1, t: Date.now(), data } satisfies LocalCacheEntry);
}

/** Call it with whoever is signed in, or null. In the last user's copies, they could look up that user's chats. */
export function keepOnlyCopiesOf(userId: string | null): void {
  keeper = userId;
  for (const key of deviceStore.keys()) {
    if (key.startsWith(COPY_PREFIX) && !isKept(key)) deviceStore.remove(key);
  }
}
