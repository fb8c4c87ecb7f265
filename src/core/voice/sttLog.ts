const KEPT_LINES = 30;

declare global {
  interface Window {
    __STT_LOGS__?: string[];
  }
}

/** Logs to the console and keeps the last lines on the window, for a phone whose console nobody sees. */
export function sttLog(...parts: unknown[]): void {
  console.info("[STT/EL]", ...parts);
  try {
    const line = parts.map((part) => (typeof part === "string" ? part : JSON.stringify(part))).join(" ");
    window.__STT_LOGS__ = [...(window.__STT_LOGS__ ?? []), line].slice(-KEPT_LINES);
  } catch {
    // A part that has no JSON form must not break recognition.
  }
}
