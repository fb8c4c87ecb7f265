/*
 * Finds a flag by country code in either case, else 🏳️.
 */
import { findCountry } from "@/core/identity/countries";

export const flagForCountryCode = (code: string) => findCountry(code.toUpperCase())?.flag ?? "🏳️";
