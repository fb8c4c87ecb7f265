/** Calls the listener when another window has changed the key of the device store. Returns its stop. */
export function onChangeElsewhere(key: string, listener: () => void): () => void {
  // Without a key, the whole store was cleared.
  const onStorage = (event: StorageEvent) => (event.key ?? key) === key && listener();
  window.addEventListener("storage", onStorage);
  return () => window.removeEventListener("storage", onStorage);
}

/** The same with those of this window, which whoever writes the key here announces. */
export function deviceKeyChanges(key: string, eventName: string) {
  return {
    announce: () => void window.dispatchEvent(new Event(eventName)),
    subscribe(listener: () => void) {
      const stopElsewhere = onChangeElsewhere(key, listener);
      window.addEventListener(eventName, listener);
      return () => {
        window.removeEventListener(eventName, listener);
        stopElsewhere();
      };
    },
  };
}
