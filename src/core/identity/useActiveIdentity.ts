import { useEffect, useState } from "react";
import { readActiveIdentity, setActiveIdentity } from "@/platform/activeIdentity";
import { onAppEvent } from "@/platform/appEvents";

/** Whom the user acts for, following a switch made on any open screen. */
export function useActiveIdentity() {
  const [identity, follow] = useState(readActiveIdentity);
  useEffect(() => onAppEvent("zumi:identity-changed", follow), []);
  return { identity, setIdentity: setActiveIdentity };
}
