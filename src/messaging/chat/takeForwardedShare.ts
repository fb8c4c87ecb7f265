import * as z from "zod/mini";
import { sessionStore } from "@/platform/deviceStore";
import type { UnsentText } from "../composer/unsentText";
import { withFailedText } from "../composer/useDraft";

const STORE_KEY = "zumi:share-forward";

const share = z.object({ text: z.string(), url: z.string() });

/** Moves what the user has shared to a friend into the chat that they choose for it. */
export function takeForwardedShare(unsentText: UnsentText): void {
  const forwarded = sessionStore.getJson(STORE_KEY, share);
  if (!forwarded) return;
  sessionStore.remove(STORE_KEY);
  const { text, url } = forwarded;
  const content = text.includes(url) ? text : `${text}\n${url}`.trim();
  if (content) unsentText.write(withFailedText(content, unsentText.read()), false);
}
