import { z } from "zod";
import { Refusal } from "../_shared/Refusal.ts";
import { publicFunction } from "../_shared/serverFunction.ts";

/** Hands a file over as a download. Anyone may call it, so it reaches only what our storage shows to anyone. */
export const downloadProxy = publicFunction({
  name: "download-proxy",
  format: "query",
  input: z.object({ url: z.url(), filename: z.string().max(200).default("") }),
  async handle({ input, url }) {
    const file = new URL(input.url);
    if (!file.href.startsWith(`${url}/storage/v1/object/public/`)) {
      throw new Refusal("FORBIDDEN", "Only files stored with this app can be downloaded.");
    }
    file.searchParams.set("download", input.filename);
    return new Response(null, { status: 302, headers: { location: file.href } });
  },
});
