import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { unwrap } from "@/core/backend/outcome";
import { pickText, type Text } from "@/core/language/text";

/** The server takes 100,000 characters. Of a longer transcript the end matters most. */
const LONGEST_MATERIAL = 99_000;

const schema = z.object({ response: z.nullish(z.string()), reply: z.nullish(z.string()) });

/** Gives My AI a writing task, which is stored nowhere. Throws when it fails. */
export async function askAssistant(prompt: Text, material: string, options?: { skip_platform_qa: boolean }) {
  const message = `${pickText(prompt)}\n\n${material.slice(-LONGEST_MATERIAL)}`;
  const body = { message, history: [], mode: "text", ...options };
  const { response, reply } = await unwrap(callApi("my-avatar-chat", body, { schema }));
  return (response || reply || "").trim();
}
