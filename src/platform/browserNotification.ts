/** Shows a system notification where that is possible and allowed. It replaces an earlier one with the same tag. */
export async function showBrowserNotification(title: string, body: string, tag: string): Promise<void> {
  try {
    if (Notification.permission === "default") await Notification.requestPermission();
    if (Notification.permission === "granted")
      new Notification(title, { body, tag, icon: "/zumi-logo-icon.png" });
  } catch {
    // Web views have no notifications, and some phone browsers refuse to make one outside a service worker.
  }
}
