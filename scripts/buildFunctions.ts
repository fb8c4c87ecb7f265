/*
 * Bundles the server functions into supabase/dist and prints the command that deploys them.
 */
import { bundleFunctions } from "./bundling/bundleFunctions.ts";

const bundle = await bundleFunctions("supabase/dist");
console.log(`Built ${bundle}. "npx supabase@3 functions deploy --use-api --jobs 4" deploys it.`);
