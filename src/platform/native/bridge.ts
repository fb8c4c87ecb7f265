declare global {
  interface Window {
    /** Put there by the phone app before any script of ours runs. */
    Capacitor?: { getPlatform?: () => string };
  }
}

/**
 * "android", "ios" or "web". It asks the injected bridge and not `@capacitor/core`: that package and
 * every plugin are loaded with `import()` behind `isNative()`, so a browser never fetches them.
 */
export function nativePlatform(): string {
  return globalThis.window?.Capacitor?.getPlatform?.() ?? "web";
}

/** True inside the phone app, false in any browser. */
export function isNative(): boolean {
  return nativePlatform() !== "web";
}
