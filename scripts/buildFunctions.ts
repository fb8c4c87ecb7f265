import { bundleFunctions } from "./bundleFunctions.ts";

console.log(`Built ${await bundleFunctions("supabase/dist")}. "npx supabase functions deploy" deploys it.`);
