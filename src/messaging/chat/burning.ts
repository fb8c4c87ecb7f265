import { supabase } from "@/core/backend/client";
import { failureCode } from "@/core/backend/failureCode";
import { ownMedia } from "@/core/backend/ownMedia";
import type { ChatMessage } from "@/core/chat/messages";

/** What this page has opened, each under the key by which the backend knows a repeated request. */
const openings = new Map<string, string>();

export const isOpenedHere = (id: string) => openings.has(id);

/**
 * Others' messages, from the tap until they are drawn. The backend gives them out no more, and whoever has left before its
 * answer came finds them here at their return.
 */
const unseen = new Map<string, ChatMessage>();

export const unseenIn = (chatId: string) =>
  [...unseen.values()].filter(({ conversation_id }) => conversation_id === chatId);

export const noteDrawn = (id: string) => void unseen.delete(id);

function untilInView() {
  return new Promise<void>((resolve) => {
    function look() {
      if (document.hidden) return;
      document.removeEventListener("visibilitychange", look);
      resolve();
    }
    document.addEventListener("visibilitychange", look);
    look();
  });
}

/** Answers once the reader looks: whoever has turned to another app meanwhile would miss the five seconds. */
export async function openOthers(message: ChatMessage) {
  unseen.set(message.id, message);
  const outcome = await openBurnMessage(message.id);
  await untilInView();
  return outcome;
}

/** Fetches a message's picture, which would otherwise burn while it loads. False when it cannot be had. */
export async function fetchPicture({ media_url }: ChatMessage): Promise<boolean> {
  const address = ownMedia(media_url);
  if (!address) return true;
  const picture = new Image();
  picture.src = address;
  return picture.decode().then(
    () => true,
    () => false,
  );
}

/** Burns a message for this user, on every device. False when another of them was faster. */
export async function openBurnMessage(id: string) {
  const opening = openings.get(id) ?? crypto.randomUUID();
  openings.set(id, opening);
  const open = () => supabase.rpc("open_burn_message", { p_id: id, p_opening: opening });
  const outcome = await open();
  // Perhaps only the reply was lost. Once this page is left, nobody could read the message any more.
  return failureCode(outcome.error) === "NETWORK_ERROR" ? open() : outcome;
}
