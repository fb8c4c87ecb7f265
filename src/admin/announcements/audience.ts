export interface Audience {
  allUsers: boolean;
  countries: string;
  minLevel: string;
}

export type TargetFilter = { all?: true; country_codes?: string[]; vip_min?: string };

/** A field of only commas gives an empty list, which the backend refuses, and never "no restriction". */
export function targetFilterOf({ allUsers, countries, minLevel }: Audience): TargetFilter {
  if (allUsers) return { all: true };
  const codes = countries.split(/[,，、]/).map((code) => code.trim().toUpperCase());
  return {
    ...(countries.trim() && { country_codes: codes.filter(Boolean) }),
    ...(minLevel.trim() && { vip_min: minLevel.trim() }),
  };
}
