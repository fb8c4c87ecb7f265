const VIP_RANK_ORDER = ["none", "qualified", "cv", "v", "v1", "v2", "v3"];

export interface Reader {
  userId: string;
  countryCode: string | null;
  vipLevel: string | null;
}

export function readerOf(
  userId: string,
  profile: Record<"country_code" | "vip_level", string | null> | null,
): Reader {
  return { userId, countryCode: profile?.country_code ?? null, vipLevel: profile?.vip_level ?? null };
}

/** A level off the ladder stands lowest for a user, and is out of reach as a minimum. */
function reaches(level: string | null, minimum: string): boolean {
  const needed = VIP_RANK_ORDER.indexOf(minimum);
  return needed >= 0 && Math.max(0, VIP_RANK_ORDER.indexOf(level ?? "none")) >= needed;
}

/**
 * Whether an announcement's `target_filter` selects the reader. The row rules apply the same test,
 * but let an administrator read every announcement.
 */
export function isTargeted(targetFilter: unknown, { userId, countryCode, vipLevel }: Reader): boolean {
  const filter: Record<string, unknown> = typeof targetFilter === "object" ? { ...targetFilter } : {};
  const { all, user_ids: userIds, country_codes: countries, vip_min: vipMin } = filter;

  if (all === true || (Array.isArray(userIds) && userIds.includes(userId))) return true;
  const byCountry = Array.isArray(countries) && countries.length > 0;
  if (byCountry && !(countryCode && countries.includes(countryCode))) return false;
  if (typeof vipMin === "string") return reaches(vipLevel, vipMin);
  // A notice for named users is for nobody else.
  return byCountry || (!Array.isArray(userIds) && Object.keys(filter).length > 0);
}
