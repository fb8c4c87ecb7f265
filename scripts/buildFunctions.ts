import { bundleFunctions } from "./bundling/bundleFunctions.ts";

console.log(`Built ${await bundleFunctions("supabase/dist")}. "npx supabase functions deploy" deploys it.`);
