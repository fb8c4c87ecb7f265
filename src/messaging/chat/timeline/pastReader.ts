import { observable } from "@/core/async/observable";
import { isHiddenMessage, parseChatMessages } from "@/core/chat/messages";
import { type Membership, PAGE_SIZE, readMessagePage } from "../api";
import type { Timeline } from "./timeline";

/** "complete" also until the newest page is there, which the older ones must join. */
type PastState = "complete" | "more" | "reading" | "failed";

/** Reads what is older than a chat's newest page, for a member who reads on at its beginning. */
export function createPastReader({ conversation_id }: Membership, timeline: Timeline) {
  const state = observable<PastState>("complete");
  const countDrawn = () => timeline.get().filter((row) => !isHiddenMessage(row)).length;

  /** Reads a page, and more where none of its rows is drawn. */
  async function read(): Promise<PastState> {
    const drawn = countDrawn();
    let until = timeline.get()[0]?.created_at;
    while (countDrawn() === drawn) {
      const page = await readMessagePage(conversation_id, {
        after: timeline.clearBefore() ?? undefined,
        until,
      });
      timeline.insert(...parseChatMessages(page));
      const oldest = page[PAGE_SIZE - 1]?.created_at;
      if (!oldest || oldest === until) return "complete";
      until = oldest;
    }
    return "more";
  }

  return {
    state,

    /** Call it with the newest page. */
    begin(page: readonly unknown[]): void {
      state.set(page.length < PAGE_SIZE ? "complete" : "more");
    },

    async readOn(): Promise<void> {
      if (state.get() === "complete" || state.get() === "reading") return;
      state.set("reading");
      state.set(
        await read().catch((error) => {
          console.warn("[messaging/chat] older messages were not read:", error);
          return "failed";
        }),
      );
    },
  };
}

export type PastReader = ReturnType<typeof createPastReader>;
