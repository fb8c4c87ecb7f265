import { isNative, nativePlatform } from "./bridge";

type Plugins = typeof import("./ownPlugins");

export const isAndroidShell = () => nativePlatform() === "android";

/** A call works without any of these, so their failures are ignored. */
function ask(available: boolean, request: (plugins: Plugins) => Promise<void>): void {
  if (!available) return;
  import("./ownPlugins").then(request).catch(() => {});
}

/** Silences the phone's own call notice. */
export function stopNativeRingtone() {
  ask(isNative(), ({ CallService }) => CallService.stopRingtone());
}

/** The notice keeps Android from taking the microphone away while the app is in the background. */
export function startCallNotice(title = "Zumi", text = "Call in progress") {
  ask(isAndroidShell(), ({ CallService }) => CallService.start({ title, text }));
}

export function stopCallNotice() {
  ask(isAndroidShell(), ({ CallService }) => CallService.stop());
}

export function setSpeakerphone(on: boolean) {
  ask(isAndroidShell(), ({ AudioRoute }) => AudioRoute.setSpeaker({ on }));
}

export function resetAudioRoute() {
  ask(isAndroidShell(), ({ AudioRoute }) => AudioRoute.reset());
}
