import { type PluginListenerHandle, registerPlugin } from "@capacitor/core";
import type { NativeSharedPayload } from "./sharedPayload";

// The phone app's own plugins. Load this module with `import()` behind `isNative()`, and never
// return a plugin from an async function: it answers to every method name, `then` included.

export const ShareReceiver = registerPlugin<{
  getSharedPayload(): Promise<{ payload?: NativeSharedPayload | null }>;
  addListener(
    event: "shared",
    listener: (payload: NativeSharedPayload) => void,
  ): Promise<PluginListenerHandle>;
}>("ShareReceiver");

export const BatteryOpt = registerPlugin<{
  isIgnoringBatteryOptimizations(): Promise<{ value: boolean }>;
  requestIgnore(): Promise<{ value: boolean }>;
  openBatterySettings(): Promise<void>;
}>("BatteryOpt");

export const CallService = registerPlugin<{
  start(notice: { title: string; text: string }): Promise<void>;
  stop(): Promise<void>;
  stopRingtone(): Promise<void>;
}>("CallService");

export const AudioRoute = registerPlugin<{
  setSpeaker(route: { on: boolean }): Promise<void>;
  reset(): Promise<void>;
}>("AudioRoute");
