/*
 * Turns a start, an uncaught error, an unhandled rejection and an unfinished boot into events for
 * reportBootDiagnostic. Installing announces the start, hooks the two window events and sets a
 * timer; markBootReady raises the flag that the timer reads when it fires. The flag is never
 * lowered, so one call before the deadline is enough.
 */
import { describeRejection } from "./diagnosticText";
import { reportBootDiagnostic } from "./reportDiagnostic";

/**
 * The timeout's message spells this out as 12 seconds, so the two change together.
 */
const BOOT_TIMEOUT_MS = 12_000;

let bootReady = false;

/** The attribute is for the native shell and other outside observers. */
export function markBootReady() {
  bootReady = true;
  document.documentElement.dataset.mobileBoot = "ready";
}

/** Tells the operators about starts and crashes: nobody can see the console of a phone's web view. */
export function installBootDiagnostics() {
  void reportBootDiagnostic({ eventType: "boot_start", severity: "info", message: "App boot started" });
  window.addEventListener("error", reportUncaughtError);
  window.addEventListener("unhandledrejection", reportRejection);
  setTimeout(reportUnfinishedBoot, BOOT_TIMEOUT_MS);
}

function reportUncaughtError({ error, message, filename, lineno, colno }: ErrorEvent) {
  // Anything can be thrown, and only an Error brings a stack; otherwise the event's own message
  // has to do.
  const thrown = error instanceof Error ? error : undefined;
  void reportBootDiagnostic({
    eventType: "window_error",
    severity: "fatal",
    message: thrown?.message || message || "Window error",
    stack: thrown?.stack,
    context: { filename, lineno, colno },
  });
}

function reportRejection({ reason }: PromiseRejectionEvent) {
  void reportBootDiagnostic({
    eventType: "unhandled_rejection",
    severity: "fatal",
    message: describeRejection(reason) || "Unhandled promise rejection",
    stack: reason instanceof Error ? reason.stack : undefined,
  });
}

function reportUnfinishedBoot() {
  if (bootReady) return;
  const root = document.getElementById("root");
  void reportBootDiagnostic({
    eventType: "boot_timeout",
    severity: "fatal",
    message: "App did not finish booting within 12 seconds",
    context: {
      rootHtmlLength: root?.innerHTML.length ?? 0,
      rootText: root?.textContent?.slice(0, 500) ?? "",
    },
  });
}
