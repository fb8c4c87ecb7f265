/** Calls back with the current state and on every change. */
export async function initNetworkWatch(callback: (online: boolean) => void) {
  try {
    const { Network } = await import("@capacitor/network");
    await Network.addListener("networkStatusChange", ({ connected }) => callback(connected));
    callback((await Network.getStatus()).connected);
  } catch {
    window.addEventListener("online", () => callback(true));
    window.addEventListener("offline", () => callback(false));
    callback(navigator.onLine);
  }
}
