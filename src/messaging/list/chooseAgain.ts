import { forgetForwardedShare, readForwardedShare, storeForwardedShare } from "@/core/chat/forwardedShare";
import { unsentTextOf, withFailedText } from "../composer/unsentText";

/**
 * For whoever comes back to the list from the chat that they had opened for a share. If nothing was done there, it was the
 * wrong one: it gets its old draft back, and the share waits for another. Tells whether there is one that waits.
 */
export function chooseAgain(userId: string): boolean {
  const share = readForwardedShare(userId);
  if (!share?.chat) return share !== null;
  const { id, draft } = share.chat;
  const unsentText = unsentTextOf(userId, id);
  if (unsentText.read() !== withFailedText(share.text, draft)) {
    void forgetForwardedShare(userId);
    return false;
  }
  unsentText.write(draft, false);
  storeForwardedShare(userId, { text: share.text });
  return true;
}
