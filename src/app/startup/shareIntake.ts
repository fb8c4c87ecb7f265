import { emitAppEvent } from "@/platform/appEvents";
import { ShareReceiver } from "@/platform/native/ownPlugins";
import { decodeSharedPayload, type NativeSharedPayload } from "@/platform/native/sharedPayload";
import { isPermissionsPageDue } from "../permissions/onboarding";

const SHARE_PATH = "/share-in";

function deliverSharedPayload(native: NativeSharedPayload) {
  const payload = decodeSharedPayload(native);
  window.__zumi_shared_payload__ = payload;
  emitAppEvent("zumi:shared", payload);

  // The plugin keeps the share across the load. On a first start the share page would be turned
  // away to the permissions page, which would find the share again and load for ever.
  if (!location.pathname.startsWith(SHARE_PATH) && !isPermissionsPageDue(SHARE_PATH)) {
    location.assign(SHARE_PATH);
  }
}

function tryToDeliver(native: NativeSharedPayload | null | undefined) {
  try {
    if (native) deliverSharedPayload(native);
  } catch (error) {
    console.warn("[app/startup] a share could not be read:", error);
  }
}

/** Takes the share that started the app, and listens for later ones. */
export async function initShareIntake() {
  const pending = await ShareReceiver.getSharedPayload().catch(() => null);
  tryToDeliver(pending?.payload);
  await ShareReceiver.addListener("shared", tryToDeliver);
}
