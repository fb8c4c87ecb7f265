import { deviceClock } from "@/assistant/voiceChat/deviceClock";
import { callApi } from "@/core/backend/callApi";
import { unwrap } from "@/core/backend/outcome";
import { pickText, type Text } from "@/core/language/text";

/** The model is shown 60,000 characters, instructions included. Of a longer transcript the end matters most. */
const LONGEST_MATERIAL = 55_000;

/** Gives My AI a writing task, which is stored nowhere. Throws when it fails. */
export async function askAssistant(prompt: Text, material: string, options?: { skip_platform_qa: boolean }) {
  const message = `${pickText(prompt)}\n\n${material.slice(-LONGEST_MATERIAL)}`;
  const { response } = await unwrap(
    callApi("my-avatar-chat", { message, history: [], mode: "text", ...deviceClock(), ...options }),
  );
  return response.trim();
}
