interface Storage {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
}

/**
 * The device's storage, with a copy in this tab's memory. A browser may store nothing, and another tab's news arrives
 * before its writes show here. So what the device holds counts only once it has changed.
 */
export function createTabStorage(device: Storage) {
  const copies = new Map<string, { value: string | null; onDevice: string | null }>();
  let isKept = true;
  /** Only in memory, as what another tab has stored or removed. */
  const note = (key: string, value: string | null) =>
    void copies.set(key, { value, onDevice: device.getItem(key) });

  return {
    note,
    getItem(key: string): string | null {
      const onDevice = device.getItem(key);
      const copy = copies.get(key);
      if (copy?.onDevice === onDevice) return copy.value;
      note(key, onDevice);
      return onDevice;
    },
    setItem(key: string, value: string): void {
      device.setItem(key, value);
      note(key, value);
      isKept = device.getItem(key) === value;
    },
    removeItem(key: string): void {
      device.removeItem(key);
      note(key, null);
    },
    /** Whether the device really took what was stored last. */
    isKept: () => isKept,
  };
}

export type TabStorage = ReturnType<typeof createTabStorage>;
