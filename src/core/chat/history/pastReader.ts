import { observable } from "@/core/async/observable";

/** "complete" also until the newest page is there, which the older ones must join. */
type PastState = "complete" | "more" | "reading" | "failed";

interface Past<Row> {
  pageSize: number;
  /** Newest first, and none later than `until`. */
  readPage(until: string): Promise<Row[]>;
  /** Lists the rows that are not there yet, and tells whether any of them is drawn. */
  insert(page: Row[]): boolean;
}

/** Reads what is older than a conversation's newest page, for a reader who reads on at its beginning. */
export function createPastReader<Row extends { created_at: string }>({
  pageSize,
  readPage,
  insert,
}: Past<Row>) {
  const state = observable<PastState>("complete");
  /** The time of the oldest row that was read, unless it is the very first. */
  let until: string | undefined;

  function noteOldest(page: readonly Row[]) {
    const oldest = page[pageSize - 1]?.created_at;
    until = oldest === until ? undefined : oldest;
  }

  /** Reads a page, and more where none of its rows is drawn. */
  async function read(): Promise<PastState> {
    let isDrawn = false;
    while (until && !isDrawn) {
      const from = until;
      const page = await readPage(from);
      // The conversation has begun again meanwhile.
      if (until !== from) break;
      isDrawn = insert(page);
      noteOldest(page);
    }
    return until ? "more" : "complete";
  }

  return {
    state,

    /** Call it with the newest page, also when that was read again. */
    begin(page: readonly Row[]): void {
      until = undefined;
      noteOldest(page);
      state.set(until ? "more" : "complete");
    },

    async readOn(): Promise<void> {
      if (state.get() === "complete" || state.get() === "reading") return;
      state.set("reading");
      state.set(
        await read().catch((error) => {
          console.warn("[core/chat] older messages were not read:", error);
          return "failed";
        }),
      );
    },
  };
}

export type PastReader = Pick<ReturnType<typeof createPastReader>, "state" | "readOn">;
