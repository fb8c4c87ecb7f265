/*
 * Asks for each device permission and reduces the differing answers to one of three states. In the
 * phone app most probes go through a Capacitor plugin, loaded on demand, while a browser is asked
 * through its own API. The microphone takes the browser's way in both, and contacts exist only in
 * the app. Callers pick a probe by its key in the table at the end.
 */
import { isNative } from "./native/bridge";

/** "unavailable": the device has no such facility, or its native plugin failed. No probe ever throws. */
export type PermissionState = "granted" | "denied" | "unavailable";

const LOCATION_TIMEOUT_MS = 5000;

/** "limited" is an iPhone's answer when its user lets the app see only some contacts. */
const GIVEN = ["granted", "limited"];

/**
 * Takes a function rather than a promise, so that a failed `import()` inside it also ends as
 * "unavailable". Any answer outside the given list, such as "prompt", counts as denied.
 */
async function askPlugin(request: () => Promise<string>): Promise<PermissionState> {
  try {
    return GIVEN.includes(await request()) ? "granted" : "denied";
  } catch {
    return "unavailable";
  }
}

async function tryCapture(constraints: MediaStreamConstraints): Promise<PermissionState> {
  try {
    const stream = await navigator.mediaDevices.getUserMedia(constraints);
    // The capture served only to raise the question; unless its tracks are stopped, the device
    // stays in use.
    for (const track of stream.getTracks()) track.stop();
    return "granted";
  } catch {
    // A missing device or a missing `mediaDevices` also lands here, so "denied" need not mean that
    // the user refused.
    return "denied";
  }
}

function requestMicPermission(): Promise<PermissionState> {
  return tryCapture({ audio: true });
}

function requestCameraPermission(): Promise<PermissionState> {
  if (!isNative()) return tryCapture({ video: true });
  return askPlugin(async () => {
    const { Camera } = await import("@capacitor/camera");
    return (await Camera.requestPermissions({ permissions: ["camera"] })).camera;
  });
}

async function requestNotificationPermission(): Promise<PermissionState> {
  if (isNative()) {
    return askPlugin(async () => {
      const { PushNotifications } = await import("@capacitor/push-notifications");
      return (await PushNotifications.requestPermissions()).receive;
    });
  }
  if (!("Notification" in window)) return "unavailable";
  try {
    // A dismissed question answers "default", which counts as denied.
    return (await Notification.requestPermission()) === "granted" ? "granted" : "denied";
  } catch {
    return "denied";
  }
}

async function requestLocationPermission(): Promise<PermissionState> {
  if (isNative()) {
    return askPlugin(async () => {
      const { Geolocation } = await import("@capacitor/geolocation");
      return (await Geolocation.requestPermissions()).location;
    });
  }
  if (!navigator.geolocation) return "unavailable";
  // Asking for a position is what raises the browser's question. Every failure resolves as denied,
  // including no position within the 5000 ms timeout.
  return new Promise((resolve) => {
    navigator.geolocation.getCurrentPosition(
      () => resolve("granted"),
      () => resolve("denied"),
      { timeout: LOCATION_TIMEOUT_MS },
    );
  });
}

async function requestContactsPermission(): Promise<PermissionState> {
  if (!isNative()) return "unavailable";
  return askPlugin(async () => {
    const { Contacts } = await import("@capacitor-community/contacts");
    return (await Contacts.requestPermissions()).contacts;
  });
}

export const PERMISSION_PROBES = {
  mic: requestMicPermission,
  camera: requestCameraPermission,
  notifications: requestNotificationPermission,
  location: requestLocationPermission,
  contacts: requestContactsPermission,
};

export type PermissionKey = keyof typeof PERMISSION_PROBES;
