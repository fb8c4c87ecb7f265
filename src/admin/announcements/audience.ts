import * as z from "zod/mini";
import { readCountryCode } from "@/core/identity/countries";

export interface Audience {
  allUsers: boolean;
  countries: string;
  minLevel: string;
}

/** SQL may also name users, whom no screen lists. */
export const filterSchema = z.object({
  all: z.optional(z.literal(true)),
  country_codes: z.optional(z.array(z.string())),
  vip_min: z.optional(z.string()),
});

type TargetFilter = z.infer<typeof filterSchema>;

const typedCountries = (text: string) =>
  text
    .split(/[,，、]/)
    .map((code) => code.trim())
    .filter(Boolean);

export const unknownCountry = ({ allUsers, countries }: Audience) =>
  allUsers ? undefined : typedCountries(countries).find((typed) => !readCountryCode(typed));

/** A field of only commas gives an empty list, which the backend refuses, and never "no restriction". */
export function targetFilterOf({ allUsers, countries, minLevel }: Audience): TargetFilter {
  if (allUsers) return { all: true };
  const codes = typedCountries(countries).map((typed) => readCountryCode(typed) ?? typed);
  return {
    ...(countries.trim() && { country_codes: codes }),
    ...(minLevel.trim() && { vip_min: minLevel.trim() }),
  };
}

/** What was typed, for a form that is filled in again. */
export const audienceOf = ({ all, country_codes, vip_min }: TargetFilter): Audience => ({
  allUsers: all === true,
  countries: country_codes?.join(", ") ?? "",
  minLevel: vip_min ?? "",
});
