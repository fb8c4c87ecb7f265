import { withTimeout } from "@/core/async/withTimeout";
import { firstScreenShown } from "@/core/shell/firstScreen";
import { deviceStore, sessionStore } from "@/platform/deviceStore";
import { pagePatterns } from "../routes/routeCode";
import { whenQuiet } from "../routes/whenQuiet";
import { insertDiagnostic } from "./api";
import { withoutKeys } from "./diagnosticText";

interface BootDiagnosticEvent {
  eventType: "boot_start" | "boot_timeout" | "window_error" | "unhandled_rejection";
  severity?: "info" | "fatal";
  message: string;
  stack?: string;
  context?: Record<string, string | number>;
}

const MAX_KEY_LENGTH = 500;
const MAX_MESSAGE_LENGTH = 1000;
const MAX_STACK_LENGTH = 6000;
const FIRST_SCREEN_WAIT_MS = 2000;
const PATTERNS_WAIT_MS = 5000;

const sentKeys = new Set<string>();

function buildDiagnosticContext(own: BootDiagnosticEvent["context"]) {
  const { origin, pathname } = window.location;
  return {
    ...own,
    href: origin + pathname,
    referrer: document.referrer || null,
    language: navigator.language,
    online: navigator.onLine,
  };
}

/** Waits for the first screen: a first layout and the first use of `Intl` each take as long as drawing it. */
function describeDevice() {
  return {
    viewport: { width: window.innerWidth, height: window.innerHeight, dpr: window.devicePixelRatio },
    timeZone: Intl.DateTimeFormat().resolvedOptions().timeZone,
    storage: deviceStore.isReadable()
      ? { chunkReload: sessionStore.get("__chunk_reload__"), lastPath: deviceStore.get("zumi:last-path") }
      : null,
  };
}

function buildRow({ eventType, severity, message, stack, context }: BootDiagnosticEvent) {
  return {
    event_type: eventType,
    severity: severity ?? "error",
    route: window.location.pathname,
    app_version: null,
    platform: /Capacitor|Android|iPhone|iPad/i.test(navigator.userAgent) ? "mobile" : "web",
    user_agent: navigator.userAgent,
    message,
    stack: stack || null,
    context: buildDiagnosticContext(context),
  };
}

/** Sends each distinct event once per page load. Never fails and never retries. */
export async function reportBootDiagnostic(event: BootDiagnosticEvent) {
  const key = [event.eventType, event.message, event.stack].join(":").slice(0, MAX_KEY_LENGTH);
  if (sentKeys.has(key)) return;
  sentKeys.add(key);

  try {
    // Built before the first wait, while the address is still the one where it happened.
    const row = buildRow(event);
    await withTimeout(firstScreenShown, FIRST_SCREEN_WAIT_MS, null);
    // The patterns are code that the first page would have to share its line with. A crash is told before its page closes.
    if (event.severity === "info") await new Promise((resolve) => whenQuiet(() => resolve(null)));
    const patternOf = await withTimeout(pagePatterns(), PATTERNS_WAIT_MS, () => "*");
    // Every text, so that none is forgotten.
    const told: typeof row = JSON.parse(
      JSON.stringify({ ...row, context: { ...row.context, ...describeDevice() } }),
      (_name, value) => (typeof value === "string" ? withoutKeys(value, patternOf) : value),
    );
    await insertDiagnostic({
      ...told,
      message: told.message.slice(0, MAX_MESSAGE_LENGTH),
      stack: told.stack?.slice(0, MAX_STACK_LENGTH),
    });
  } catch (error) {
    console.warn("[app/startup] a diagnostic was not sent:", error);
  }
}
