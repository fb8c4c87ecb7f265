import { createLatest } from "../async/latest";
import { type Row, supabase } from "../backend/client";
import { onRows } from "../realtime/feeds";
import { subscribe } from "../realtime/subscribe";

const FRESH_MS = 60_000;

type ConfigRow = Pick<Row<"admin_config">, "value_type" | "value_num" | "value_text" | "value_json">;

export interface ConfigSnapshot {
  /** Decoded values by key. Null or missing means that the caller's default applies. */
  stored: Record<string, unknown>;
  isLoading: boolean;
  error: string | null;
}

const adminConfigCache = new Map<string, { value: unknown; ts: number }>();

export function decodeAdminConfigValue(row: ConfigRow | null | undefined): unknown {
  switch (row?.value_type) {
    case "number":
      return row.value_num;
    case "text":
      return row.value_text;
    case "json":
      return row.value_json;
    case "boolean":
      return row.value_text === "true";
    default:
      return null;
  }
}

/** What any screen saw for the key within the last minute, else null. */
export function recentConfigValue(key: string): unknown {
  const entry = adminConfigCache.get(key);
  return entry && Date.now() - entry.ts < FRESH_MS ? entry.value : null;
}

/** Reads one setting or several, and follows them live. Returns the way to stop. */
export function watchAdminConfig(
  wanted: string | string[],
  listener: (snapshot: ConfigSnapshot) => void,
): () => void {
  const keys = [wanted].flat();
  const reads = createLatest();
  const changedDuringRead = new Set<string>();
  let snapshot: ConfigSnapshot = { stored: {}, isLoading: true, error: null };

  function publish(change: Partial<ConfigSnapshot>) {
    snapshot = { ...snapshot, ...change };
    listener(snapshot);
  }

  function remember(key: string, row: ConfigRow | undefined) {
    const value = decodeAdminConfigValue(row);
    adminConfigCache.set(key, { value, ts: Date.now() });
    return value;
  }

  async function read() {
    const isCurrent = reads.begin();
    changedDuringRead.clear();
    const { data, error } = await supabase
      .from("admin_config")
      .select("key, value_type, value_num, value_text, value_json")
      .in("key", keys);
    if (!isCurrent()) return;
    // What an earlier read found is nearer the truth than the caller's default.
    if (error) return publish({ isLoading: false, error: error.message });

    const rows = new Map(data.map((row) => [row.key, row]));
    const stored = { ...snapshot.stored };
    for (const key of keys) {
      if (!changedDuringRead.has(key)) stored[key] = remember(key, rows.get(key));
    }
    publish({ stored, isLoading: false, error: null });
  }

  function apply(key: string | undefined, row?: ConfigRow) {
    if (key === undefined || !keys.includes(key)) return;
    changedDuringRead.add(key);
    publish({ stored: { ...snapshot.stored, [key]: remember(key, row) } });
  }

  const single = typeof wanted === "string";
  const leave = subscribe(single ? `admin_config:${wanted}` : `admin_config:batch:${keys.join(",")}`, {
    feeds: [
      onRows(
        { table: "admin_config", event: "*", filter: single ? `key=eq.${wanted}` : undefined },
        (change) =>
          change.eventType === "DELETE" ? apply(change.old.key) : apply(change.new.key, change.new),
      ),
    ],
    onSync: read,
  });
  void read();

  return () => {
    reads.cancel();
    leave();
  };
}
