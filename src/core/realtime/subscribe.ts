import type { RealtimeChannel, RealtimeClient } from "@supabase/supabase-js";
import type { Feed } from "./feeds";

const FIRST_REOPEN_MS = 2000;
const LAST_REOPEN_MS = 32_000;

export interface Subscription {
  feeds: Feed[];
  /** Runs once the channel is live and after every reconnect: events may have been missed, so read again. */
  onSync?: () => void;
  /** Runs when the channel is live no longer, until the next `onSync`. */
  onLost?: () => void;
  /** A private channel admits only those whom the row rules on `realtime.messages` allow. */
  private?: boolean;
}

interface OpenChannel {
  channel: RealtimeChannel;
  feedIds: Set<string>;
  state: "joining" | "live" | "closed";
  openedAt: number;
}

/** The one backend channel of a name, with everyone who listens to it. */
class SharedChannel {
  readonly #name: string;
  readonly #subscribers = new Set<Subscription>();
  #open: OpenChannel | null = null;
  #reopenMs = FIRST_REOPEN_MS;
  // Until a removal ends, the client hands out the dying channel for its name: so changes take turns.
  #turn = Promise.resolve();

  constructor(name: string) {
    this.#name = name;
  }

  add(subscriber: Subscription): () => void {
    this.#subscribers.add(subscriber);
    const wasLive = this.#isLive();
    void this.#update().then(() => {
      if (wasLive && this.#isLive() && this.#subscribers.has(subscriber)) subscriber.onSync?.();
    });
    return () => {
      if (this.#subscribers.delete(subscriber)) void this.#update();
    };
  }

  async send(event: string, payload: object): Promise<boolean> {
    await this.#turn;
    return (await this.#open?.channel.send({ type: "broadcast", event, payload })) === "ok";
  }

  #isLive(): boolean {
    return this.#open?.state === "live";
  }

  #update(): Promise<void> {
    this.#turn = this.#turn
      .then(() => this.#reconcile())
      .catch((error) => console.warn("[core/realtime] a channel failed:", this.#name, error));
    return this.#turn;
  }

  #feeds(): Feed[] {
    return [...this.#subscribers].flatMap((subscriber) => subscriber.feeds);
  }

  #sync() {
    for (const subscriber of [...this.#subscribers]) subscriber.onSync?.();
  }

  async #reconcile() {
    // Fetched here, so that no screen waits for it.
    const { realtime } = await import("./client");
    const open = this.#open;
    if (open) {
      // A joined channel takes no further feed, so a newcomer who needs one has it opened anew.
      const serves = open.state !== "closed" && this.#feeds().every(({ id }) => open.feedIds.has(id));
      if (this.#subscribers.size > 0 && serves) return;
      this.#open = null;
      await realtime.removeChannel(open.channel);
    }
    // A channel that joins before the stored session is read would listen as a visitor, and stay one.
    await realtime.setAuth();
    if (this.#subscribers.size > 0) this.#join(realtime);
    else if (channels.get(this.#name) === this) channels.delete(this.#name);
  }

  #join(realtime: RealtimeClient) {
    const isPrivate = [...this.#subscribers].some((subscriber) => subscriber.private);
    // What SQL sends on a private channel arrives only once the service is connected to the database.
    const config = isPrivate ? { private: true, broadcast: { replication_ready: true } } : {};
    const channel = realtime.channel(this.#name, { config });
    const feeds = new Map(this.#feeds().map((feed) => [feed.id, feed]));
    const feedIds = new Set(feeds.keys());
    const open: OpenChannel = { channel, feedIds, state: "joining", openedAt: Date.now() };
    this.#open = open;

    for (const [id, feed] of feeds) {
      feed.attach(channel, (event) => {
        for (const listener of this.#feeds()) if (listener.id === id) listener.handle(event);
      });
    }

    // A hosted project connects a channel to the database a moment after the join, and announces it like this.
    channel.on("system", {}, ({ extension, status }) => {
      if (status === "ok") this.#sync();
      else if (extension === "system") this.#lose(open, "closed");
    });

    channel.subscribe((status) => {
      if (this.#open !== open) return;
      // The client rejoins by itself after an error, but not after the server has closed the channel.
      if (status !== "SUBSCRIBED") return this.#lose(open, status === "CLOSED" ? "closed" : "joining");
      open.state = "live";
      this.#sync();
    });
  }

  #lose(open: OpenChannel, state: "joining" | "closed") {
    if (this.#open !== open || open.state === "closed") return;
    open.state = state;
    for (const subscriber of [...this.#subscribers]) subscriber.onLost?.();
    if (state === "closed") this.#reopenLater(open);
  }

  /** A busy service closes thousands of channels at once. If all came back together, it would do so again. */
  #reopenLater({ openedAt }: OpenChannel) {
    if (Date.now() - openedAt > LAST_REOPEN_MS) this.#reopenMs = FIRST_REOPEN_MS;
    setTimeout(() => this.#update(), this.#reopenMs * (1 + Math.random()));
    this.#reopenMs = Math.min(2 * this.#reopenMs, LAST_REOPEN_MS);
  }
}

const channels = new Map<string, SharedChannel>();

/** Listens on the channel `name`, which stays open while anyone does. Returns the way to leave. */
export function subscribe(name: string, subscription: Subscription): () => void {
  const shared = channels.get(name) ?? new SharedChannel(name);
  channels.set(name, shared);
  return shared.add({ ...subscription });
}

/** Sends to the other clients on a channel that this one is subscribed to. False when it was not sent. */
export async function broadcast(name: string, event: string, payload: object): Promise<boolean> {
  return (await channels.get(name)?.send(event, payload)) ?? false;
}
