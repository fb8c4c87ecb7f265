import { keepScreenOn } from "@/platform/keepScreenOn";
import { ownConversations } from "./ownConversations";

// Locks span the tabs of a browser, and a tab that crashes frees its own.
const CONVERSATION = "conversation";
const DICTATION = "dictation";

/**
 * The last conversation, or this page before its reload, may take a moment to let go. A busy device takes a second even for
 * a lock that nobody holds, and its user would read that they are in another conversation.
 */
const FREED_MS = 3000;

interface ConversationOptions {
  /** Whether a press of the user begins it, which ends the one that is under way. Otherwise it gives way to that. */
  byPress: boolean;
  /** Another conversation has begun, or is under way. Not called once this one has ended. */
  onGiveWay: () => void;
}

function createLatch() {
  let open = () => {};
  const opened = new Promise<void>((resolve) => {
    open = resolve;
  });
  return { open, opened };
}

/**
 * A browser has one conversation, in whichever tab: a call, a meeting, a broadcast or a talk with My AI. `settled`
 * resolves once this one has begun, or has given way. Nothing may be heard or sent before that.
 */
export function beginConversation({ byPress, onGiveWay }: ConversationOptions) {
  const settled = createLatch();
  const over = createLatch();
  let hasEnded = false;

  ownConversations.set(ownConversations.get() + 1);
  const letScreenSleep = keepScreenOn();
  const manner = byPress ? { steal: true } : { signal: AbortSignal.timeout(FREED_MS) };
  navigator.locks
    .request(CONVERSATION, manner, () => {
      if (!hasEnded) {
        endDictations();
        pauseFilms();
      }
      settled.open();
      return over.opened;
    })
    .catch(() => {
      if (!hasEnded) onGiveWay();
      settled.open();
    })
    .finally(() => {
      ownConversations.set(ownConversations.get() - 1);
      letScreenSleep();
    });

  return {
    settled: settled.opened,
    end() {
      hasEnded = true;
      over.open();
    },
  };
}

/**
 * A film that goes on behind the conversation is heard in it, and My AI would take it for its user's words. A muted one, as
 * in the feed, would stand still afterwards, without a button to go on.
 */
function pauseFilms() {
  for (const player of document.querySelectorAll<HTMLMediaElement>("video, audio"))
    if (!player.srcObject && !player.muted) player.pause();
}

/** Call it when a call rings: whatever is said from then on is not meant for a chat, also if another device answers. */
export function endDictations() {
  // Each tab rings, and may take the lock from another that does the same.
  navigator.locks.request(DICTATION, { steal: true }, () => {}).catch(() => {});
}

/**
 * Dictation goes on beside a conversation, but none that was begun before it: what is said there is not meant for a
 * chat. Returns the way to stop waiting for one.
 */
export function onNextConversation(endDictation: () => void): () => void {
  const over = createLatch();
  navigator.locks.request(DICTATION, { mode: "shared" }, () => over.opened).catch(endDictation);
  return over.open;
}
