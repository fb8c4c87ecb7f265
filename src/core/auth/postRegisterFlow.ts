import { sessionStore } from "@/platform/deviceStore";

const FLOW_KEY = "zumi:post-register-flow";
const NUMBER_KEY = "zumi:post-register-number";

/**
 * True while a registration is being finished in this tab.
 * @public
 */
export function isPostRegisterFlow(): boolean {
  return sessionStore.get(FLOW_KEY) === "1";
}

export function clearPostRegisterFlow(): void {
  sessionStore.remove(FLOW_KEY);
  sessionStore.remove(NUMBER_KEY);
}
