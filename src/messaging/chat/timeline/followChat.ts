import { chatConversationSchema } from "@/core/chat/conversations";
import { parseChatMessages } from "@/core/chat/messages";
import { onRows } from "@/core/realtime/feeds";
import { subscribe } from "@/core/realtime/subscribe";
import { onAppEvent } from "@/platform/appEvents";
import { readConversation, readMemberProfiles } from "../api";
import { createChatReader } from "./chatReader";
import type { ChatStore } from "./chatStore";
import { keepReadMark } from "./keepReadMark";

const LOAD_TIMEOUT_MS = 5000;
const RETRY_MS = 3000;

interface Problem {
  reason: "notFound" | "notMember" | "failed" | "timedOut";
  /** There is nothing to show, and following has stopped. */
  fatal: boolean;
}

/** Loads a chat and keeps it complete, across lost connections, until the returned function is called. */
export function followChat(store: ChatStore, onProblem: (problem: Problem) => void): () => void {
  const { conversation_id: id } = store.membership;
  let isOpen = true;
  const read = createChatReader(store, () => isOpen);
  let reading: "idle" | "running" | "runningAndWanted" = "idle";
  let isFirstRead = true;
  let members: "missing" | "loading" | "loaded" = "missing";
  let retryTimer: ReturnType<typeof setTimeout> | undefined;
  let leaveReadMark: (() => void) | undefined;

  const loadTimer = setTimeout(() => {
    console.warn("[messaging/chat] the first read timed out");
    if (!store.conv.get()) giveUp("timedOut");
  }, LOAD_TIMEOUT_MS);

  function giveUp(reason: Problem["reason"]) {
    stop();
    onProblem({ reason, fatal: true });
  }

  async function loadMembers() {
    members = "loading";
    const { data } = await readMemberProfiles(id);
    members = data ? "loaded" : "missing";
    if (isOpen && data?.members.length) store.members.set(data.members);
  }

  /** Someone joined after the chat was loaded, which may also have turned it into a group. */
  async function meetNewcomer() {
    // After a failure the chat keeps the heading that it has.
    const [conv] = await Promise.all([readConversation(id).catch(() => null), loadMembers()]);
    if (isOpen && conv) store.conv.set(chatConversationSchema.parse(conv));
  }

  async function readOnce() {
    clearTimeout(retryTimer);
    if (members === "missing") void loadMembers();
    const outcome = await read().catch((error) => {
      if (isOpen) console.warn("[messaging/chat] the first read failed:", error);
      return "failed" as const;
    });
    if (!isOpen) return;
    clearTimeout(loadTimer);
    if (outcome === "read") {
      leaveReadMark ??= keepReadMark(store);
      store.reads.set(store.reads.get() + 1);
    }
    if (outcome === "notFound" || outcome === "notMember") {
      store.forget();
      giveUp(outcome);
    } else if (outcome === "failed") {
      if (!store.conv.get()) return giveUp(outcome);
      if (isFirstRead) onProblem({ reason: outcome, fatal: false });
      retryTimer = setTimeout(sync, RETRY_MS);
    }
    isFirstRead = false;
  }

  /** A read that is under way may predate the reason for this one, so another follows it. */
  async function sync() {
    if (reading !== "idle") {
      reading = "runningAndWanted";
      return;
    }
    reading = "running";
    await readOnce();
    const wanted = reading !== "running";
    reading = "idle";
    if (wanted && isOpen) void sync();
  }

  const filter = `conversation_id=eq.${id}` as const;
  const leaveChannel = subscribe(`chat:${id}`, {
    feeds: [
      onRows({ table: "chat_messages", event: "INSERT", filter }, (change) => {
        for (const row of parseChatMessages([change.new])) store.timeline.insert(row);
        const known = store.members.get().some((member) => member.user_id === change.new.sender_id);
        if (!known && members !== "loading") void meetNewcomer();
      }),
      onRows({ table: "chat_messages", event: "UPDATE", filter }, (change) => {
        for (const row of parseChatMessages([change.new])) store.timeline.update(row);
      }),
    ],
    onSync: sync,
  });
  // The socket can take half a minute to notice that it died with the network. The phone app
  // announces the network's return in one way, a browser in the other.
  const leaveNetwork = onAppEvent("zumi:network", ({ online }) => online && sync());
  window.addEventListener("online", sync);

  function stop() {
    isOpen = false;
    clearTimeout(loadTimer);
    clearTimeout(retryTimer);
    leaveChannel();
    leaveReadMark?.();
    leaveNetwork();
    window.removeEventListener("online", sync);
  }

  void sync();
  return stop;
}
