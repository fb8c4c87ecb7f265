import type { SharedPayload } from "./native/sharedPayload";

/** The button that the user pressed on the phone's own call notice. */
export interface IncomingCallAction {
  action: "accept" | "reject";
  callId: string;
}

/** Every app-wide event with its detail. They travel on `window`, where the native shell can see them too. */
interface AppEvents {
  "zumi:identity-changed": {
    type: "personal" | "org_owner" | "org_member";
    org_id?: string;
    org_name?: string;
  };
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
