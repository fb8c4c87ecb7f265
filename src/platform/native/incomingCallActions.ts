import { emitAppEvent, type IncomingCallAction, onAppEvent } from "../appEvents";

const REPLAY_WINDOW_MS = 30_000;

let listening = false;
let buffered: { action: IncomingCallAction; at: number } | null = null;

/** The notice can start the app, so an action that nobody hears yet is kept for the first listener. */
export function emitIncomingCallAction(action: IncomingCallAction) {
  if (listening) emitAppEvent("zumi:incoming-call-action", action);
  else buffered = { action, at: Date.now() };
}

/** For the one incoming-call host. Returns the operation that stops listening. */
export function onIncomingCallAction(callback: (action: IncomingCallAction) => void): () => void {
  const stop = onAppEvent("zumi:incoming-call-action", callback);
  listening = true;

  // The buffer is emptied only on delivery: a host that subscribes again at once still gets the action.
  const replay = setTimeout(() => {
    const kept = buffered;
    buffered = null;
    if (kept && Date.now() - kept.at < REPLAY_WINDOW_MS) callback(kept.action);
  });

  return () => {
    clearTimeout(replay);
    stop();
    listening = false;
  };
}
