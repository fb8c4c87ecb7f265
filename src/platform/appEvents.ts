import type { ActiveIdentity } from "./activeIdentity";
import type { IncomingCallAction } from "./native/incomingCallActions";
import type { SharedPayload } from "./native/sharedPayload";

/** Every app-wide event with its detail. They travel on `window`, where the native shell can see them too. */
interface AppEvents {
  "zumi:identity-changed": ActiveIdentity;
  "zumi:incoming-call-action": IncomingCallAction;
  "zumi:lang-change": { lang: string };
  "zumi:network": { online: boolean };
  "zumi:shared": SharedPayload;
}

export function emitAppEvent<Name extends keyof AppEvents>(name: Name, detail: AppEvents[Name]) {
  window.dispatchEvent(new CustomEvent(name, { detail }));
}

/** Returns the operation that stops listening. */
export function onAppEvent<Name extends keyof AppEvents>(
  name: Name,
  callback: (detail: AppEvents[Name]) => void,
): () => void {
  const listener = (event: Event) => {
    if (event instanceof CustomEvent && event.detail) callback(event.detail);
  };
  window.addEventListener(name, listener);
  return () => window.removeEventListener(name, listener);
}
