import { onAppEvent } from "./appEvents";

/**
 * Tells whenever the network is lost or back, which the phone app announces in one way and a browser in the other.
 * Returns the operation that stops listening.
 */
export function onNetworkChange(callback: (online: boolean) => void): () => void {
  const follow = (event: Event) => callback(event.type === "online");
  window.addEventListener("online", follow);
  window.addEventListener("offline", follow);
  const leaveApp = onAppEvent("zumi:network", ({ online }) => callback(online));
  return () => {
    window.removeEventListener("online", follow);
    window.removeEventListener("offline", follow);
    leaveApp();
  };
}
