const KEPT_LINES = 30;

type KeptLogName = "__STT_LOGS__" | "__SUB_LOGS__";

declare global {
  interface Window extends Partial<Record<KeptLogName, string[]>> {}
}

/** Logs to the console and keeps the last lines on the window, for a phone whose console nobody sees. */
export function createKeptLog(tag: string, name: KeptLogName) {
  return (...parts: unknown[]): void => {
    console.info(tag, ...parts);
    try {
      const line = parts.map((part) => (typeof part === "string" ? part : JSON.stringify(part))).join(" ");
      window[name] = [...(window[name] ?? []), line].slice(-KEPT_LINES);
    } catch {
      // A part that has no JSON form must not break what is being logged.
    }
  };
}
