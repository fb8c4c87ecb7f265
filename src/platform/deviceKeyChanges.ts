/**
 * Changes of one key of the device store. The browser reports only those of other windows, so whoever
 * writes the key in this one announces it.
 */
export function deviceKeyChanges(key: string, eventName: string) {
  return {
    announce: () => void window.dispatchEvent(new Event(eventName)),
    subscribe(listener: () => void) {
      // Without a key, the whole store was cleared.
      const onStorage = (event: StorageEvent) => (event.key ?? key) === key && listener();
      window.addEventListener(eventName, listener);
      window.addEventListener("storage", onStorage);
      return () => {
        window.removeEventListener(eventName, listener);
        window.removeEventListener("storage", onStorage);
      };
    },
  };
}
