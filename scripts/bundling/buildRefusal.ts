/*
 * Decides whether a build's settings are usable, and words the refusal if not. The address and the
 * presence of a key are checked first, then whether the key is secret.
 */
import { decodeJwt } from "jose";
import type { Settings } from "../../supabase/functions/_shared/settings.ts";

const NO_BACKEND = `Nothing was built: a build must know its backend. Give both settings, here or in .env:

  VITE_SUPABASE_URL=https://<ref>.supabase.co VITE_SUPABASE_ANON_KEY=<public key> npm run build

With neither, the app is built for the backend of "npm start". docs/deployment.md has the rest.`;

const SECRET_KEY =
  "Nothing was built: VITE_SUPABASE_ANON_KEY holds the secret key, and every visitor would get it.";

function isSecretKey(key: string) {
  try {
    // The signature is not verified, as only the role matters. A key that is no token throws, and
    // its prefix decides instead.
    return decodeJwt(key).role === "service_role";
  } catch {
    return key.startsWith("sb_secret_");
  }
}

/** Why the app must not be built with these settings, if there is a reason. */
export function buildRefusal({ VITE_SUPABASE_URL: url = "", VITE_SUPABASE_ANON_KEY: key }: Settings) {
  if (!/^https?:\/\/./.test(url) || !key) return NO_BACKEND;
  return isSecretKey(key) ? SECRET_KEY : null;
}
