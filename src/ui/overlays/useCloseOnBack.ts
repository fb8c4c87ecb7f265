import { useEffect, useEffectEvent } from "react";
import { closeOnBack } from "./systemBack";

/** While `open`, the system's Back calls `onClose` instead of leaving the page. The kit's panels do this themselves. */
export function useCloseOnBack(open: boolean, onClose: () => void): void {
  const close = useEffectEvent(onClose);
  useEffect(() => (open ? closeOnBack(() => close()) : undefined), [open]);
}
