import { useEffect, useState } from "react";

/** An address at which this page can show a file of the device, for as long as the component stands. */
export function useLocalAddress(file: Blob | undefined) {
  const [address, setAddress] = useState<string>();
  useEffect(() => {
    if (!file) return;
    const local = URL.createObjectURL(file);
    setAddress(local);
    return () => URL.revokeObjectURL(local);
  }, [file]);
  return address;
}
