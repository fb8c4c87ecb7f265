import { observable } from "@/core/async/observable";
import { serverTime } from "@/core/async/serverClock";
import type { ChatConversation } from "@/core/chat/conversations";
import type { MemberProfile } from "@/core/chat/people";
import type { Membership } from "../api";
import { unseenIn } from "../burning";
import { createChatPast } from "./chatPast";
import { deviceCopyOf } from "./deviceCopy";
import { createTimeline } from "./timeline";

/** Everything known of one chat, starting from the device's copy. `followChat` keeps it current. */
export function createChatStore(membership: Membership) {
  const deviceCopy = deviceCopyOf(membership);
  const cached = deviceCopy.read();
  const conv = observable<ChatConversation | null>(cached?.conv ?? null);
  const members = observable<MemberProfile[]>(cached?.members ?? []);
  /** Whether the member was put out of the chat, or left it on another device, while it is on the screen. */
  const isClosed = observable(false);
  /** Whether its reader has scrolled back, and has yet to see what comes meanwhile. */
  const readsBack = observable(false);
  /** Whether the line brings nothing, so that newer messages may be missing. */
  const isBehind = observable(false);
  /** How often the chat could be read: when it was opened, and after each outage. */
  const reads = observable(0);
  const timeline = createTimeline(cached?.messages, deviceCopy.readClearMark() ?? cached?.clearBefore);
  timeline.insert(...unseenIn(membership.conversation_id));

  function save() {
    const known = conv.get();
    if (!known) return;
    deviceCopy.write({
      conv: known,
      messages: timeline.get(),
      members: members.get(),
      clearBefore: timeline.clearBefore(),
    });
  }
  for (const part of [conv, members, timeline]) part.subscribe(save);

  return {
    membership,
    conv,
    members,
    timeline,
    past: createChatPast(membership, timeline),
    isClosed,
    readsBack,
    isBehind,
    reads,
    translations: deviceCopy.translations,
    forget: deviceCopy.forget,

    clear(time: string): void {
      deviceCopy.writeClearMark(time);
      timeline.clear(time);
    },

    /** The time for a read or clear mark. What was written since the newest listed row has not been seen. */
    seenUntil: (): string => timeline.get().at(-1)?.created_at ?? timeline.clearBefore() ?? serverTime(),
  };
}

export type ChatStore = ReturnType<typeof createChatStore>;
