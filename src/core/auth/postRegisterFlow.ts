/*
 * Forgets both session-store entries together; signing out on this device calls it.
 */
import { sessionStore } from "@/platform/deviceStore";

const FLOW_KEY = "zumi:post-register-flow";
const NUMBER_KEY = "zumi:post-register-number";

export function clearPostRegisterFlow(): void {
  sessionStore.remove(FLOW_KEY);
  sessionStore.remove(NUMBER_KEY);
}
